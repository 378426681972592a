/** Pictures and videos of one post. */
export const mostItems = 10;
