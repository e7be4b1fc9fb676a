/*
 * Holds the words of the site's own pages as ready rows. The list is used twice in feature.ts,
 * once to fill the table and once to register a link for each slug, so a new entry gets both.
 */
import type { PageRow } from './feature';
import { pages } from './names';

/**
 * Each paragraph is wrapped and joined without escaping, which lets the links in the texts work:
 * 'a' and 'b' become <p>a</p><p>b</p>. Blocks stay empty, as only app pages use them.
 */
const site = (id: number, slug: string, title: string, paragraphs: readonly string[]): PageRow => ({
  id,
  kind: 'site',
  slug,
  title,
  text: paragraphs.map(text => `<p>${text}</p>`).join(''),
  blocks: [],
});

export const sitePages: readonly PageRow[] = [
  site(pages.terms, 'terms', 'Terms of Service', [
    'Be kind, keep the slipway free, and bring back what you borrow.',
    'What you post stays yours. You allow your neighbours to read it here.',
    'Who sells things, says so. Who breaks things, says so too.',
  ]),
  site(pages.privacy, 'privacy', 'Privacy Policy', [
    'We keep your name, your e-mail address and what you write, and we give none of it away.',
    'You can take your data with you or delete your account at any time.',
  ]),
  site(pages.about, 'about', 'About the Harbour', [
    'Harbour Commons is the neighbourhood site of a small port: gardeners, boat builders, a choir and evening classes.',
    'The office on Quay Street 4 is open on weekdays from nine to noon.',
    'To take home: the <a href="/wp-content/uploads/file/Season Plan.docx">season plan</a> and the <a href="/wp-content/uploads/file/Harbour Map.pdf">map of the harbour</a>.',
  ]),
];
