// Simpler than `getVideoInfo` and kept for customers' code: the app itself has no use for them.

const youtubeMark = /^.*(?:youtu\.be\/|\/v\/|\/u\/\w\/|\/embed\/|\/watch\?v=|&v=)([^#&?]*)/m;
const vimeoPage =
  /vimeo\.com\/(?:channels\/(?:\w+\/)?|groups\/[^/]*\/videos\/|album\/\d+\/video\/)?(\d+)(?=$|[/?])/;

export function youtubeId(text: string): string | false {
  const id = youtubeMark.exec(text)?.[1];
  return id?.length === 11 && id;
}

export const vimeoId = (text: string): string | false => vimeoPage.exec(text)?.[1] ?? false;

/** The service's name counts only after the first character. */
export function videoType(text: string): 'youtube' | 'vimeo' | 'unknown' {
  if (/.(?:youtube|youtu\.be)/.test(text)) return 'youtube';
  return /.vimeo/.test(text) ? 'vimeo' : 'unknown';
}

export function getVideoObject(text: string) {
  const type = videoType(text);
  const src = { youtube: youtubeId, vimeo: vimeoId, unknown: (address: string) => address }[type](text);
  return { src, type };
}

/** The number of a Vimeo page with the hash of a private one: "76979871/ab12cd". */
export const getVimeoId = (link: string): string =>
  (link.split('/').slice(3, 5).join('/').split('?')[0] ?? '').replace(/\/$/, '');
