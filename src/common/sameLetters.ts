import { decodeHtmlEntities, stripHTMLTags } from './text';

// Each emoji with the signs that WordPress makes it of.
const written =
  '🙂 :-) :) :smile:/😉 ;-) ;) :wink:/😀 :-D :D :grin:/🙁 :-( :( :sad:/😛 :-P :P :razz:/😎 8-) :cool:/😐 :-| :| :neutral:/' +
  '😡 :-x :x :mad:/😮 :-o :o :eek:/😯 8-O 8O :shock:/😕 :-? :? :???:/😆 :lol:/😥 :cry:/😳 :oops:/🙄 :roll:/😈 :twisted:/' +
  '👿 :evil:/💡 :idea:/➡ :arrow:/❓ :?:/❗ :!:';

let emojis: Map<string, string> | undefined;
const emojiOf = (signs: string) => {
  emojis ??= new Map(
    written.split('/').flatMap(line => {
      const [emoji = '', ...all] = line.split(' ');
      return all.map(each => [each, emoji] as const);
    }),
  );
  return emojis.get(signs) ?? signs;
};

/**
 * What two forms of one text have in common. Sites put links, paragraphs and blanks of their own into what members write,
 * and word it anew: "It's 3x4 - really... :)" becomes "It’s 3×4 – really… 🙂", "www.a.org" becomes "http://www.a.org".
 */
export const lettersOf = (html = ''): string =>
  decodeHtmlEntities(stripHTMLTags(html))
    .replace(/\bhttp:\/\/(?=(?:www|ftp)\.)/g, '')
    .replace(/["'`′″„‚\\\p{Pi}\p{Pf}\ufe0f]/gu, '')
    .replace(/[-–—]+/g, '-')
    .replaceAll('…', '...')
    .replaceAll('×', 'x')
    .replaceAll('™', '(tm)')
    .replaceAll('Wordpress', 'WordPress')
    .replace(/:(?:[a-z]+|\?\?\?|[?!]):|[:;]-?[()DPxo|?]|8-?[O)]/g, emojiOf)
    .replace(/\s/g, '');
