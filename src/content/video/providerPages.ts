/*
 * Builds, for each known service, an HTML page that loads its player library and translates its
 * events into the messages `LOADED`, `PLAYING`, `PAUSED` and `ENDED`. `providerPage` picks the
 * builder by provider; the builder turns the play options into the service's own settings and
 * hands its scripts to `page`, which joins them with the shared `tools`. The order in the page
 * matters: tools and `before` run first, then the libraries, then `after`. The scripts share the
 * global `player`, through which the app can pause the video.
 */
import { decodeHtmlEntities } from '@/common/text';
import { updateOrAddParam, type VideoInfo } from '@/common/videos';
import { getReferer } from '@/config/build/predicates';
import { device } from '@/platform/device';
import { escapeAttribute, scriptLiteral } from '@/platform/webView/script';

import { services } from '../services';
import { sendMessageToRN } from '../webViews/bridge';

export interface PlayOptions {
  autoPlay?: boolean;
  controls?: boolean;
  loop?: boolean;
  muted?: boolean;
}

export interface ProviderPage {
  html: string;
  baseUrl: string; // the service sees the page as coming from there
}

interface Parts {
  baseUrl: string;
  libraries: readonly string[];
  player?: string; // what the service's player takes the place of
  /** These set `player`, which the app tells to `play` and to `pause`. */
  before?: string; // what the libraries call once they are ready
  /**
   * Runs when the libraries have been executed, so it may use what they define, such as `Vimeo` or
   * `playerjs`.
   */
  after?: string;
}

/**
 * Two selectors, because the element with this id can be the frame itself, as in `bunnyPage`, or
 * hold one inside.
 */
const look = `html, body { margin: 0; height: 100%; overflow: hidden; background: #000; }
#player, #player iframe { position: absolute; top: 0; left: 0; width: 100%; height: 100%; border: 0; }`;

/**
 * `tell` returns a function, so it can be handed over as a listener, and whatever the event
 * carries is left out of the message. `tellFullscreen` accepts an element, null or a flag and
 * makes true or false of it; the app compares the resulting text `{"isFullscreen":true}` as a
 * whole.
 */
const tools = `${sendMessageToRN()}
var player;
var tell = function (state) { return function () { sendMessageToRN(state); }; };
var tellFullscreen = function (isFullscreen) {
  sendMessageToRN(JSON.stringify({ isFullscreen: Boolean(isFullscreen) }));
};
document.addEventListener('fullscreenchange', function () { tellFullscreen(document.fullscreenElement); });`;

const page = ({
  baseUrl,
  libraries,
  player = '<div id="player"></div>',
  before = '',
  after = '',
}: Parts): ProviderPage => ({
  baseUrl,
  html: `<!doctype html><html><head><meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1">
<style>${look}</style></head><body>${player}<script>${tools}
${before}</script>
${libraries.map(src => `<script src="${escapeAttribute(src)}"></script>`).join('\n')}
<script>${after}</script></body></html>`,
});

function youtubePage(
  { id, url = '' }: VideoInfo,
  { autoPlay, controls = true, loop, muted }: PlayOptions,
): ProviderPage {
  // An address without a question mark gives `undefined` here, which makes an empty query.
  // Decoding comes first: in `?list=PL12&amp;listType=playlist` the second name would otherwise be
  // read as `amp;listType`.
  const query = new URLSearchParams(decodeHtmlEntities(url).split('?')[1]);
  const flag = (isOn: boolean | undefined) => (isOn ? 1 : 0);
  const options = {
    videoId: id,
    width: '100%',
    height: '100%',
    playerVars: {
      controls: flag(controls),
      autoplay: flag(autoPlay),
      loop: flag(loop),
      mute: flag(muted),
      playsinline: 1,
      rel: 0,
      ...(loop && { playlist: id }), // it repeats lists only
      ...(query.has('list') && {
        list: query.get('list'),
        listType: query.get('listType') ?? 'playlist',
      }),
    },
  };
  // The YouTube library calls `onYouTubeIframeAPIReady` by its global name once it has loaded, so
  // the function stands in `before`. States without an entry, such as 3 for buffering, send
  // nothing. `video` is assigned before `onReady` uses it, as that event comes later.
  return page({
    baseUrl: getReferer(), // it asks who embeds it, and refuses its own address
    libraries: [`${services.youtube}/iframe_api`],
    before: `var states = { 0: 'ENDED', 1: 'PLAYING', 2: 'PAUSED' };
function onYouTubeIframeAPIReady() {
  var options = ${scriptLiteral(options)};
  options.events = {
    onReady: function () { if (options.playerVars.autoplay) video.playVideo(); },
    onStateChange: function (event) { if (states[event.data]) sendMessageToRN(states[event.data]); },
    onFullscreenChange: function (event) { tellFullscreen(event.data && event.data.fullscreen); }
  };
  var video = new YT.Player('player', options);
  player = {
    play: function () { video.playVideo(); },
    pause: function () { video.pauseVideo(); }
  };
}`,
  });
}

/** Full HD for longer than this, in seconds, is more than many Android phones have memory for. */
const longVideo = 5 * 60;

function vimeoPage(
  { url = '' }: VideoInfo,
  { autoPlay, controls = true, loop, muted }: PlayOptions,
): ProviderPage {
  const options = {
    url: decodeHtmlEntities(url).replace(/^(?:\/\/)?(?!https?:)/i, 'https://'),
    playsinline: true,
    autoplay: false,
    muted: Boolean(muted || autoPlay),
    controls,
    loop: Boolean(loop),
  };
  // Phones refuse to begin with sound by themselves: then it begins without.
  const start = `
player.ready().then(function () {
  return player.setMuted(${scriptLiteral(Boolean(muted))}).then(function () { return player.play(); });
}).catch(function () {
  setTimeout(function () {
    player.setMuted(true).then(function () { return player.play(); }).catch(function () {});
  }, 100);
});`;
  // Width, height and length must all be reached: 1920 by 1080 at 301 seconds drops to 240p, at
  // 300 seconds it doesn't, nor does an upright film of 1080 by 1920. If a fact can't be had, the
  // quality stays as it was.
  const spareMemory = `
Promise.all([player.getVideoWidth(), player.getVideoHeight(), player.getDuration()]).then(function (facts) {
  if (facts[0] >= 1920 && facts[1] >= 1080 && facts[2] > ${longVideo}) return player.setQuality('240p');
}).catch(function () {});`;
  // The listeners are added before `start` is run, so the first `PLAYING` isn't missed. The end
  // can be told twice, by `ended` and by `timeupdate` at 1; `ProviderVideo` drops the repeat.
  return page({
    baseUrl: getReferer(), // some videos play on their own site alone
    libraries: [`${services.vimeoPlayer}/api/player.js`],
    after: `player = new Vimeo.Player('player', ${scriptLiteral(options)});
player.on('play', tell('PLAYING'));
player.on('pause', tell('PAUSED'));
player.on('ended', tell('ENDED'));
player.on('timeupdate', function (time) { if (time.percent === 1) sendMessageToRN('ENDED'); });
player.on('fullscreenchange', function (event) { tellFullscreen(event.fullscreen); });
player.getDuration().then(tell('LOADED')).catch(function () {});
${autoPlay ? start : ''}${device.os === 'android' ? spareMemory : ''}`,
  });
}

/**
 * The queue `_wq` is filled before the library loads, and the library calls `onReady` when this
 * video is there. Until then `player` is undefined, which is why the app tests for it before
 * pausing. Of the options, `autoPlay` alone is used.
 */
const wistiaPage = ({ id = '' }: VideoInfo, { autoPlay }: PlayOptions): ProviderPage =>
  page({
    baseUrl: services.wistia,
    libraries: [`${services.wistia}/embed/medias/${id}.jsonp`, `${services.wistia}/assets/external/E-v1.js`],
    player: `<div id="player" class="wistia_embed wistia_async_${id} seo=false"></div>`,
    before: `window._wq = window._wq || [];
_wq.push({ id: ${scriptLiteral(id)}, onReady: function (video) {
  player = video;
  video.bind('play', tell('PLAYING'));
  video.bind('pause', tell('PAUSED'));
  video.bind('end', tell('ENDED'));
  ${autoPlay ? 'video.play();' : ''}
} });`,
  });

const settling = 500; // ms; this player says "play" several times as it begins

/**
 * `autoplay` is written into the address in both cases, so a value already there doesn't decide:
 * `?autoplay=false&t=9` becomes `?autoplay=true&t=9` when the app wants it to begin. Each "play"
 * restarts the timer, so several in quick succession send one `PLAYING`, 500 ms after the last. A
 * pause or an end within that time cancels it. `hasEnded` keeps a "pause" that follows the end
 * from replacing `ENDED` with `PAUSED`; it is cleared when `PLAYING` is sent.
 */
function bunnyPage({ url = '' }: VideoInfo, { autoPlay }: PlayOptions): ProviderPage {
  const address = updateOrAddParam(decodeHtmlEntities(url), 'autoplay', String(Boolean(autoPlay)));
  return page({
    baseUrl: getReferer(),
    libraries: [`${services.bunny}/playerjs/player-0.1.0.min.js`],
    player: `<iframe id="player" src="${escapeAttribute(address)}" allow="accelerometer; gyroscope; autoplay; encrypted-media; picture-in-picture" allowfullscreen></iframe>`,
    after: `player = new playerjs.Player('player');
player.on('ready', function () {
  var hasEnded = false;
  var starting;
  player.on('play', function () {
    clearTimeout(starting);
    starting = setTimeout(function () { hasEnded = false; sendMessageToRN('PLAYING'); }, ${settling});
  });
  player.on('pause', function () {
    clearTimeout(starting);
    if (!hasEnded) sendMessageToRN('PAUSED');
  });
  player.on('ended', function () {
    clearTimeout(starting);
    hasEnded = true;
    sendMessageToRN('ENDED');
  });
});`,
  });
}

/**
 * The keys must equal the `provider` values of `VideoInfo` letter for letter. A provider without
 * an entry, or none at all, leads to `undefined` and so to no page.
 */
const pages: Readonly<Record<string, (info: VideoInfo, options: PlayOptions) => ProviderPage>> = {
  youtube: youtubePage,
  vimeo: vimeoPage,
  wistia: wistiaPage,
  bunneyNet: bunnyPage,
};

/** The page that plays a video with its service's own player; nothing for services that the app doesn't know. */
export const providerPage = (info: VideoInfo, options: PlayOptions): ProviderPage | undefined =>
  pages[info.provider ?? '']?.(info, options);
