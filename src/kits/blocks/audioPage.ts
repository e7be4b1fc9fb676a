import { sendMessageToRN } from '@/content/webViews/bridge';
import { escapeAttribute } from '@/platform/webView/script';

interface Options {
  src: string;
  autoPlay: boolean;
  loop: boolean;
  muted: boolean;
}

/** What the page tells the app. */
export const playStates = { playing: 'PLAYING', paused: 'PAUSED', ended: 'ENDED' } as const;

/** Plays the sound of the page as fast as wanted. */
export const speedScript = (rate: number): string =>
  `if (window.player) { window.player.playbackRate = ${rate}; window.sendMessageToRN('SPEED_CHANGED:${rate}'); } true;`;

/** A page with nothing but the browser engine's own control for one file. */
export function audioSource({ src, autoPlay, loop, muted }: Options): { html: string } {
  const flags = [muted && 'muted', loop && 'loop', autoPlay && 'autoplay'].filter(Boolean).join(' ');
  return {
    html: `<!DOCTYPE html><html><head><meta name="viewport" content="width=device-width, initial-scale=1.0"></head>
<body style="margin: 0">
<audio id="player" controls preload="auto" controlslist="nodownload noplaybackrate" style="width: 100%" src="${escapeAttribute(src)}" ${flags}></audio>
<script>
${sendMessageToRN()}
window.player = document.getElementById('player');
player.addEventListener('play', function () { window.sendMessageToRN('${playStates.playing}'); });
player.addEventListener('pause', function () { window.sendMessageToRN('${playStates.paused}'); });
player.addEventListener('ended', function () { window.sendMessageToRN('${playStates.ended}'); });
</script></body></html>`,
  };
}
