/** Who says what in a line such as "sara: Good morning". */
export const readLine = (line: string): [name: string, text: string] =>
  line.split(/: (.*)/s) as [string, string];
