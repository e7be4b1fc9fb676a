/** The page number of a path such as "…/page/3/", as text. */
export const extractPage = (path: string): string | undefined =>
  /page\/([^/]*)\//.exec(path)?.[1] || undefined;

export const decodeHtmlSpaceEntities = (text = ''): string => text.replaceAll('&nbsp;', '');
