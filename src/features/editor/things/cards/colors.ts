export const white = "#ffffff";
export const black = "#000000";
export const grey = "#9e9e9e";
export const darkGrey = "#303030";
export const primary = "#3b9704";

const pink = "#ff4081";
const bright = ["#e040fb", "#673ab7", "#ff9800", "#4caf50", "#448aff"];

/** What the papers of cards are, in the order in which their editors go through them. */
export const papers = {
  ofChoices: [darkGrey, pink, ...bright],
  ofQuestions: [white, black, pink, ...bright],
  ofOthers: [white, darkGrey, ...bright],
};

export const inkOn = (paper: string): string => (paper === white ? black : white);
