/** Outside services that content leads to. Tests may point them at a local site. */
export const services = {
  documentViewer: 'https://docs.google.com/viewer',
  youtube: 'https://www.youtube.com',
  tikTok: 'https://www.tiktok.com',
};
