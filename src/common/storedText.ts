import { decodeHtmlEntities } from './entities';

/** WordPress keeps some texts with a backslash before each quote. */
export const withoutSlashes = (stored: string): string => stored.replace(/\\(['"\\])/g, '$1');

/** A plain text as it was written: WordPress also keeps its signs as references. */
export const asWritten = (stored: string): string => decodeHtmlEntities(withoutSlashes(stored));

/** What was written into a plain field, for sites that read it as HTML: "<8 m and >20 m" would lose its first half. */
export const asHtml = (written: string): string =>
  written.replace(/&(?=#?\w+;)/g, '&amp;').replaceAll('<', '&lt;');
