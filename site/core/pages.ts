/*
 * Builds the site's HTML pages for web views in the language the app asks for. `sitePage` picks
 * its words by the `appLang` header, puts a sign-in form in place of the content when a guest
 * opens a page for members, and returns one of three shapes: the content alone, a page without
 * header and footer, or the whole page. `gonePage` wraps such a page in an answer with status 404.
 */
import { html, isTrue } from './manners';
import type { Answer, Ask } from './types';
import { type Language, toLanguage } from './words';

/**
 * `sitePage` looks up its words here by `Language`, so a language added to that type needs an
 * entry with the same keys. `dir` sets the writing direction of the whole document.
 */
const languages = {
  en: {
    dir: 'ltr',
    signIn: 'Sign in',
    name: 'User name',
    password: 'Password',
    members: 'This page is for members.',
  },
  de: {
    dir: 'ltr',
    signIn: 'Anmelden',
    name: 'Benutzername',
    password: 'Passwort',
    members: 'Diese Seite ist für Mitglieder.',
  },
  ar: {
    dir: 'rtl',
    signIn: 'تسجيل الدخول',
    name: 'اسم المستخدم',
    password: 'كلمة المرور',
    members: 'هذه الصفحة للأعضاء.',
  },
  fr: {
    dir: 'ltr',
    signIn: 'Se connecter',
    name: 'Identifiant',
    password: 'Mot de passe',
    members: 'Cette page est réservée aux membres.',
  },
} as const;
export const languageOf = (ask: Ask): Language => toLanguage(ask.header('appLang'));

const style = `
  body { margin: 0; font: 17px/1.5 -apple-system, BlinkMacSystemFont, 'Segoe UI', Roboto, Helvetica, Arial, sans-serif; color: #1e2132; background: #fff }
  header, footer { padding: 14px 17px; background: #14465c; color: #fff } header a, footer a { color: inherit }
  main { padding: 17px; max-width: 720px; margin: auto; overflow-wrap: anywhere } img, video { max-width: 100%; height: auto }
  a { color: #14678c } input, button, textarea { font: inherit; padding: 10px; margin: 6px 0; display: block; max-width: 100% }`;

/**
 * A page of the site as web views get it: the app asks for it without the site's frame, or for its content
 * alone. Pages for members show the sign-in form to everybody else, so a lost header is visible.
 */
export function sitePage(
  ask: Ask,
  title: string,
  content: string,
  { isForMembers = false, script = '' } = {},
): string {
  const language = languageOf(ask);
  const words = languages[language];
  const shown =
    isForMembers && !ask.me
      ? `<p>${words.members}</p><form id="site-sign-in"><label>${words.name}<input name="log"></label><label>${words.password}<input name="pwd" type="password"></label><button>${words.signIn}</button></form>`
      : content;
  // Without a script this stays empty text instead of becoming an empty script element.
  const code = script && `<script>${script}</script>`;
  // Checked first, so it wins over the bare page. The result is a fragment without document or
  // heading, which is why the style travels with it.
  if (isTrue(ask.query['mobile-view-content'])) return `<style>${style}</style><main>${shown}</main>${code}`;
  const isBare = isTrue(ask.query['mobile-page-mode']) || ask.header('pagemode') === 'template';
  const frame = (part: string) => (isBare ? '' : part);
  return `<!doctype html><html lang="${language}" dir="${words.dir}"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width, initial-scale=1"><title>${title} – Harbour Commons</title><style>${style}</style></head><body>${frame(`<header><a href="${ask.site.url}/">Harbour Commons</a></header>`)}<main><h1 id="norvel-title">${title}</h1>${shown}</main>${frame('<footer>Harbour Commons, Quay Street 4</footer>')}${code}</body></html>`;
}

/**
 * Not marked as for members, so guests see the message too and not the sign-in form.
 */
export const gonePage = (ask: Ask): Answer =>
  html(sitePage(ask, 'Page not found', '<p>This page is no longer here.</p>'), 404);
