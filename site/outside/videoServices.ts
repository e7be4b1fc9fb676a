import type { Answer, Site } from '../core/types';

/** Every service plays the same film here, in a player with the names that its own has. */
const film = (clip: string) => `
function showFilm(place, options) {
  var film = document.createElement('video');
  film.src = ${JSON.stringify(clip)};
  film.controls = options.controls !== false;
  film.muted = Boolean(options.muted);
  film.loop = Boolean(options.loop);
  film.playsInline = true;
  film.style.cssText = 'position: absolute; top: 0; left: 0; width: 100%; height: 100%';
  place.replaceWith(film);
  return film;
}`;

const youtube = `
window.YT = { Player: function (name, options) {
  // It wants to know who embeds it, and doesn't take itself for an answer.
  if (/youtube\\.com|^about:/.test(document.baseURI)) {
    document.getElementById(name).textContent = 'This video is unavailable';
    return;
  }
  var film = showFilm(document.getElementById(name), {
    controls: options.playerVars.controls, muted: options.playerVars.mute, loop: options.playerVars.loop
  });
  var player = this;
  this.playVideo = function () { film.play(); };
  this.pauseVideo = function () { film.pause(); };
  var tell = function (name, state) {
    film.addEventListener(name, function () { options.events.onStateChange({ data: state, target: player }); });
  };
  tell('play', 1);
  tell('pause', 2);
  tell('ended', 0);
  film.addEventListener('loadedmetadata', function () { options.events.onReady({ target: player }); });
} };
setTimeout(function () { window.onYouTubeIframeAPIReady(); });`;

const vimeo = `
window.Vimeo = { Player: function (name, options) {
  var film = showFilm(document.getElementById(name), options);
  var loaded = new Promise(function (resolve) { film.addEventListener('loadedmetadata', resolve); });
  var later = function (read) { return function (value) { return loaded.then(function () { return read(value); }); }; };
  this.ready = later(function () {});
  this.play = later(function () { return film.play(); });
  this.pause = later(function () { film.pause(); });
  this.setMuted = later(function (isMuted) { film.muted = isMuted; });
  this.setQuality = later(function () {});
  this.getDuration = later(function () { return film.duration; });
  this.getVideoWidth = later(function () { return film.videoWidth; });
  this.getVideoHeight = later(function () { return film.videoHeight; });
  this.on = function (event, listener) {
    film.addEventListener(event, function () {
      listener({ seconds: film.currentTime, duration: film.duration, percent: film.currentTime / film.duration });
    });
  };
} };`;

const wistia = `
setTimeout(function () {
  (window._wq || []).forEach(function (entry) {
    var film = showFilm(document.querySelector('.wistia_async_' + entry.id), {});
    entry.onReady({
      play: function () { film.play(); },
      pause: function () { film.pause(); },
      bind: function (event, listener) { film.addEventListener(event === 'end' ? 'ended' : event, listener); }
    });
  });
});`;

const bunny = `
window.playerjs = { Player: function (name) {
  var film = showFilm(document.getElementById(name), {});
  this.play = function () { film.play(); };
  this.pause = function () { film.pause(); };
  this.on = function (event, listener) {
    if (event === 'ready') setTimeout(listener);
    else film.addEventListener(event, listener);
  };
} };`;

const libraries: Record<string, string> = {
  'www.youtube.com/iframe_api': youtube,
  'player.vimeo.com/api/player.js': vimeo,
  'fast.wistia.com/assets/external/E-v1.js': wistia,
  'assets.mediadelivery.net/playerjs/player-0.1.0.min.js': bunny,
};

const script = (body: string): Answer => ({ headers: { 'content-type': 'text/javascript' }, body });

/** What the video services answer: `path` begins with the host's name. */
export function videoService({ url }: Site, path: string): Answer | undefined {
  const library = libraries[path];
  if (library) return script(`${film(`${url}/wp-content/uploads/clip/voyage.mp4`)}${library}`);
  if (path.startsWith('fast.wistia.com/embed/medias/')) return script('');
  const size = { width: 1280, height: 720 };
  if (path === 'vimeo.com/api/oembed.json') return { body: { video_id: 1, ...size } };
  return path.startsWith('api.vimeo.com/videos/') ? { body: size } : undefined;
}
