/** Where a video comes from. `provider` names its service; nothing for what no player knows. */
export interface VideoInfo {
  url?: string;
  id?: string;
  provider?: string;
}

const fileEndings = ['mp4', 'webm', 'ogg', 'mov', 'm4v', 'm3u8'];

/** Services by the word in their address, with where the id stands. */
const services: readonly [provider: string, address: RegExp, ...ids: RegExp[]][] = [
  [
    'youtube',
    /^(?:(?:https?:)?\/\/)?(?:[\w-]+\.)*(?:youtube(?:-nocookie)?\.com|youtu\.be)\//i,
    /(?:youtu\.be\/|\/embed\/(?!videoseries)|\/shorts\/|\/live\/|\/v\/|[?&;]v=)([\w-]{11})/, // sites also write "&#038;v="
  ],
  [
    'vimeo',
    /^(?:(?:https?:)?\/\/)?(?:[\w-]+\.)*vimeo\.com\//i,
    /(?:\/video\/|\/channels\/[^/]+\/|\/groups\/[^/]+\/videos\/|\/album\/\d+\/video\/|vimeo\.com\/)(\d+)/i,
  ],
  [
    'wistia',
    /^(?:(?:https?:)?\/\/)?(?:[\w-]+\.)*wistia\.(?:com|net)\/|[?&]wvideo=/i,
    /(?:\/(?:medias|iframe)\/|[?&]wvideo=)(\w+)/i,
  ],
  ['dailymotion', /\/\/(?:[\w-]+\.)*(?:dailymotion\.com|dai\.ly)\//i, /(?:video\/|dai\.ly\/)(\w+)/],
  ['twitch', /\/\/(?:[\w-]+\.)*twitch\.tv\//i, /(?:videos\/|video=v?)(\d+)/],
  ['loom', /\/\/(?:[\w-]+\.)*loom\.com\//i, /(?:share|embed)\/(\w+)/],
  ['tiktok', /\/\/(?:[\w-]+\.)*tiktok\.com\//i, /video\/(\d+)/],
  ['ted', /\/\/(?:[\w-]+\.)*ted\.com\//i, /talks\/(\w+)/],
  ['facebook', /\/\/(?:[\w-]+\.)*facebook\.com\//i, /(?:videos\/|v=)(\d+)/],
  ['soundcloud', /\/\/(?:[\w-]+\.)*soundcloud\.com\//i],
  ['coub', /\/\/(?:[\w-]+\.)*coub\.com\//i, /(?:view|embed)\/(\w+)/],
  ['youku', /\/\/(?:[\w-]+\.)*youku\.com\//i, /(?:id_|embed\/)(\w+)/],
  ['teachertube', /\/\/(?:[\w-]+\.)*teachertube\.com\//i, /video\/(?:[\w-]*-)?(\d+)/],
  ['allocine', /\/\/(?:[\w-]+\.)*allocine\.fr\//i, /cmedia=(\d+)/],
  ['canalplus', /\/\/(?:[\w-]+\.)*(?:canalplus|canal-plus|mycanal)\.(?:com|fr)\//i, /vid=(\d+)/],
];

const bunnyHost = 'https://iframe.mediadelivery.net';

const endingOf = (text: string) => /\.(\w+)(?:[?#][^.]*)?$/.exec(text)?.[1]?.toLowerCase();

/** The ending may stand in the path, with a key full of dots behind it, or in the query: "?file=a.mp4". */
const isVideoFile = (text: string) =>
  [text.split(/[?#]/)[0] ?? '', text].some(each => fileEndings.includes(endingOf(each) ?? ''));

function read(text: string): VideoInfo {
  const address = text.includes('iframe')
    ? (/<iframe[^<>]*?\ssrc="\s*([^"]*)"/i.exec(text)?.[1] ?? text)
    : text;
  for (const [provider, pattern, ...ids] of services) {
    if (!pattern.test(address)) continue;
    const id = ids.map(each => each.exec(address)?.[1]).find(Boolean);
    return { url: address, ...(id && { id }), provider };
  }
  if (address.includes(bunnyHost)) return { url: address, provider: 'bunneyNet' };
  return isVideoFile(text) ? { url: text, provider: 'customVideoType' } : { url: text };
}

const nothing: VideoInfo = {};
const known = new Map<string, VideoInfo>();

/** Reads an address or an embed code. The same text always gives the same record. */
export function getVideoInfo(text: string | null | undefined): VideoInfo {
  if (!text) return nothing;
  let info = known.get(text);
  if (!info) known.set(text, (info = read(text.trim())));
  return info;
}

/** Sets one parameter of an address's query; a known name keeps its place. */
export function updateOrAddParam(address: string, name: string, value: string): string {
  const [base = '', query = ''] = address.split('?');
  const pairs = new Map(
    query
      .split('&')
      .filter(Boolean)
      .map(pair => pair.split('=') as [string, string | undefined]),
  );
  pairs.set(name, value);
  return `${base}?${[...pairs].map(([key, text]) => `${key}=${text ?? ''}`).join('&')}`;
}

/** Every web address in a text; nothing when there is none. */
export const getLinkFromUrl = (text: string): string[] | null => text.match(/\bhttps?:\/\/\S*/gi);
