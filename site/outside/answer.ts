import { type Outcome, type Sent, answer } from '../core/answers';
import { html } from '../core/manners';
import { toPng } from '../core/pictures/canvas';
import { paintFrame } from '../core/pictures/gif';
import { paintLandscape } from '../core/pictures/landscape';
import type { Running } from '../core/running';
import type { Answer } from '../core/types';
import { gifs } from './gifs';
import { videoService } from './videoServices';

const pages: Record<string, { title: string; description: string; image?: string }> = {
  tides: {
    title: 'How tides work, in five drawings',
    description: 'The moon pulls, the earth turns, and twice a day the harbour is somewhere else.',
    image: 'tides',
  },
  plain: { title: 'A page without a picture', description: 'Only words here.' },
  'get-the-app': { title: 'Get the app', description: 'Harbour Commons for your pocket.', image: 'app' },
};

function page(url: string, name: string): Answer {
  const found = pages[name];
  if (!found) return html('<!doctype html><title>Not found</title><h1>Not found</h1>', 404);
  const { title, description, image } = found;
  const tags = { title, description, ...(image && { image: `${url}/picture/${image}.png` }) };
  const head = Object.entries(tags).map(([tag, value]) => `<meta property="og:${tag}" content="${value}">`);
  return html(
    `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>${head.join('')}<h1>${title}</h1><p>${description}</p>`,
  );
}

const picture = async (name: string): Promise<Answer> => ({
  headers: { 'content-type': 'image/png', 'cache-control': 'public, max-age=31536000' },
  body: await toPng(name.startsWith('gif-') ? paintFrame(name, 0) : paintLandscape(name, 1200, 630)),
});

async function find(running: Running, path: string, query: URLSearchParams): Promise<Answer> {
  const { outsideUrl } = running.site;
  const [, place = '', name = ''] = /^\/(\w+)\/(.+?)(?:\.png)?\/?$/.exec(path) ?? [];
  if (place === 'page') return page(outsideUrl, name.replace(/\/embed$/, '')); // embedded it looks the same
  if (place === 'picture') return picture(name);
  if (/^\/gif\/v1\/gifs\/(trending|search)$/.test(path)) return { body: gifs(running.site, query) };
  const service = /^\/outside\/(.+)/.exec(path)?.[1];
  const served = service && videoService(running.site, service);
  if (served) return served;
  if (service === 'docs.google.com/viewer') {
    const name = /([\w %-]+)\.pdf$/.exec(query.get('url') ?? '')?.[1] ?? '';
    return html(
      `<!doctype html><title>Viewer</title><h1>${decodeURI(name)}</h1><p>The pages of the document.</p>`,
    );
  }
  return html('<!doctype html><title>Not found</title><h1>Not found</h1>', 404);
}

/** Hosts that the site's content leads to, and the other sites of a network: they have the same members. */
export async function answerOutside(running: Running, sent: Sent): Promise<Outcome> {
  const url = new URL(sent.url);
  const own = /\/wp-json\/.*$/.exec(url.pathname)?.[0];
  if (own) return answer(running, { ...sent, url: `${own}${url.search}` });
  const began = performance.now();
  const { status = 200, headers = {}, body } = await find(running, url.pathname, url.searchParams);
  running.log.add({
    at: running.site.now().toISOString(),
    ms: Math.round(performance.now() - began),
    method: sent.method,
    url: sent.url,
    route: url.pathname,
    inBatch: false,
    headers: sent.headers,
    status,
  });
  return { status, headers, body };
}
