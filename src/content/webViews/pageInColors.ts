/** The site's page on the app's ground. Its own letters, made for another one, may not be readable there. */
export const pageInColors = (ground: string, letters: string) =>
  `html body { background-color: ${ground}; color: ${letters} }`;
