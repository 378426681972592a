/** Some of what coders do can't be asked for, and is known of Chromium's alone. */
export const isChromium = "userAgentData" in navigator;
