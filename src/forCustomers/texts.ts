import { holdsText } from '@/kits/composer/editor/html';

/** The page number of a path such as "…/page/3/", as text. */
export const extractPage = (path: string): string | undefined =>
  /page\/([^/]*)\//.exec(path)?.[1] || undefined;

export const decodeHtmlSpaceEntities = (text = ''): string => text.replaceAll('&nbsp;', '');

/** True when there IS text: sites' code relies on it in spite of the name. */
export const isEmptyHtml = holdsText;
