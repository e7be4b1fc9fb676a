/**
 * Holds small SVG pictures as text, looked up by name when the icon route is asked. Each is
 * wrapped in the same 24 by 24 frame, so paths must be drawn to that grid; what lies outside it is
 * cut off.
 */
const icon = (content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24" width="24" height="24">${content}</svg>`;
/**
 * Draws outlines only, without filling. The stroke is currentColor, so an icon placed inline takes
 * the text colour around it, unlike photo and document, which bring their own colours.
 */
const line = (path: string) =>
  icon(
    `<path fill="none" stroke="currentColor" stroke-width="1.8" stroke-linecap="round" stroke-linejoin="round" d="${path}"/>`,
  );

/** For menu items and quick links with a picture of their own. */
export const icons: Record<string, string> = {
  anchor: line(
    'M12 7.5a2.2 2.2 0 1 0 0-4.4 2.2 2.2 0 0 0 0 4.4zm0 0V21M8 11h8M4 13.5c0 4.5 3.5 7.5 8 7.5s8-3 8-7.5',
  ),
  boat: line('M3 16h18l-3 4.5H6zM11 13V3L5 13zM13.5 13V6l5.5 7z'),
  leaf: line('M5 20C5 10 10 4.500 20 4c0 10-5 15.500-13 13M5 20l8-8'),
  music: line(
    'M9 18V6l10-2v12M9 18a2.500 2.500 0 1 1-5 0 2.500 2.500 0 0 1 5 0zm10-2a2.500 2.500 0 1 1-5 0 2.500 2.500 0 0 1 5 0z',
  ),
  wave: line(
    'M2 9c3.500-3.500 6.500 3.500 10 0s6.500 3.500 10 0M2 15c3.500-3.500 6.500 3.500 10 0s6.500 3.500 10 0',
  ),
  photo: icon(
    '<rect width="24" height="24" rx="5" fill="#5aa5ae"/><circle cx="16" cy="8" r="3" fill="#fff3b8"/><path d="M0 20l8-9 6 6 4-3 6 6v4H0z" fill="#2f6b4a"/>',
  ),
  document: icon(
    '<path fill="#e9edf2" d="M5 2h10l5 5v15H5z"/><path fill="#9fb0c3" d="M15 2v5h5zM8 11h9v1.500H8zm0 3.500h9V16H8zM8 18h6v1.500H8z"/>',
  ),
};
