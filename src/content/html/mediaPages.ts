/*
 * Builds small HTML documents that play one audio or video file. mediaTypeOf settles the kind of a
 * file from its declared type or its name, and isPlayable tells whether that kind is among those
 * handled here. mediaPage then chooses between the audio and the video page, both of which share
 * one frame and escape the address before it enters the markup.
 */
import { documentFilename, getMimeType } from '@/common/files';
import { escapeAttribute } from '@/platform/webView/script';

import { videoHeight } from './domTempering';

const audioTypes = ['audio/mpeg', 'audio/ogg', 'audio/wav'];
const videoType = 'video/mp4';

interface MediaFile {
  src?: string;
  type?: string;
}

/** Many texts leave the kind of a file to the end of its name. */
export const mediaTypeOf = ({ src = '', type }: MediaFile): string | undefined =>
  type?.split(';')[0] ?? getMimeType(src.split(/[?#]/)[0]);

export function isPlayable(file: MediaFile): boolean {
  // An unknown kind becomes empty text, which matches no type, so the answer is false.
  const type = mediaTypeOf(file) ?? '';
  return type === videoType || audioTypes.includes(type);
}

const viewport = '<meta name="viewport" content="width=device-width, initial-scale=1,user-scalable=yes">';

/**
 * A number is a width in CSS pixels; a text such as "50%" goes into the style as it is. The audio
 * page fills the whole width if none is given.
 */
export interface PageLook {
  backgroundColor: string;
  width?: number | string;
}

const lengthOf = (length: number | string) => (typeof length === 'number' ? `${length}px` : length);

/** By itself in a page's place, the file gives it its title. */
const page = (src: string, css: string, body: string) =>
  `<!DOCTYPE html><html><head>${viewport}<title>${escapeAttribute(documentFilename(src))}</title></head><body style="${escapeAttribute(css)}">${body}</body></html>`;

function audioPage(src: string, type: string, { backgroundColor, width = '100%' }: PageLook) {
  // `type` goes in as it is, so it has to be one of audioTypes, which mediaPage checks before it
  // calls.
  const source = `<source src="${escapeAttribute(src)}" type="${type}">`;
  return page(
    src,
    `background-color: ${backgroundColor}; width: ${lengthOf(width)}; margin: 0; padding: 0;`,
    `<audio controls preload="auto" controlslist="nodownload" style="width: 100%; height: 55px;">${source}` +
      'Your browser does not support the audio element.</audio>',
  );
}

/** Shows the first picture and stands still until somebody presses play. */
const holdStill = `<script>
document.addEventListener('DOMContentLoaded', function () {
  var video = document.querySelector('video');
  var pause = function () { video.pause(); };
  pause();
  video.currentTime = 0;
  ['loadstart', 'loadedmetadata', 'canplay'].forEach(function (name) { video.addEventListener(name, pause); });
});
</script>`;

function videoPage(src: string, { backgroundColor, width }: PageLook & { width: number }) {
  const address = escapeAttribute(src);
  // The height follows from the width, which is why a video needs a number here and can't do with
  // "100%". The fragment on the source's address asks for a start just after zero, so that a
  // picture is there before playing.
  return page(
    src,
    `background-color: ${backgroundColor}; width: ${width}px; height: ${videoHeight(width)}px; margin: 0; padding: 0;`,
    `<video controls preload="metadata" poster="${address}" width="100%" height="100%" playsinline ` +
      'webkit-playsinline x5-playsinline x5-video-player-type="h5">' +
      `<source src="${address}#t=0.001" type="video/mp4">` +
      `Your browser does not support the video element.</video>${holdStill}`,
  );
}

/** A page that plays one file; nothing for kinds that phones don't play. */
export function mediaPage(
  src: string,
  type: string | undefined,
  audioLook: PageLook,
  videoLook: PageLook & { width: number },
): { kind: 'audio' | 'video'; html: string } | undefined {
  // Types are compared as a whole: "audio/mpeg; charset=x" finds no page unless mediaTypeOf has
  // cut off what follows the semicolon. Without a type the result is undefined, since the name of
  // the file isn't looked at here.
  if (type && audioTypes.includes(type)) return { kind: 'audio', html: audioPage(src, type, audioLook) };
  return type === videoType ? { kind: 'video', html: videoPage(src, videoLook) } : undefined;
}
