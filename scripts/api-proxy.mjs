/** Lets a server of Vite's pass on what the app asks the API, to the app's own server on the given port. */
export const apiProxy = (port) => ({
  // The server names itself by the address that it is asked for.
  "^/(api|filters|sticker_assets_post|sticker_assets_story)/": {
    target: `http://localhost:${port}`,
    changeOrigin: false,
  },
});
