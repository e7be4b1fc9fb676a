/** The line that says who did what, without pictures and without elements that hold nothing. */
export const stripActivityTags = (html?: string | null): string =>
  html ? html.replace(/<img[^<>]*>/g, ' ').replace(/<[^/<>][^<>]*><\/[^<>]+>/g, '') : '<p></p>';
