export type PhpValue = number | string | undefined | PhpValue[];

const bytesOf = (code: number) => (code < 0x80 ? 1 : code < 0x800 ? 2 : code < 0x10000 ? 3 : 4);

interface OpenList {
  entries: PhpValue[];
  left: number;
  isAtKey: boolean;
}

/**
 * Reads a list in PHP's own written form: numbers, texts and lists of them, without their keys. Lengths are bytes of
 * UTF-8. The text comes from outside: whatever it claims, reading ends where it ends, however deep lists lie in lists.
 */
export function unserializePhp(text: string): PhpValue {
  let at = 0;
  const take = (bytes: number): string => {
    const start = at;
    for (let left = bytes; left > 0 && at < text.length;) {
      const code = text.codePointAt(at) ?? 0;
      left -= bytesOf(code);
      at += code > 0xffff ? 2 : 1;
    }
    return text.slice(start, at);
  };
  const numberBefore = (mark: string): number => {
    const end = text.indexOf(mark, at);
    const digits = text.slice(at, end < 0 ? text.length : end);
    at = end < 0 ? text.length : end + 1;
    return Number.parseInt(digits, 10) || 0;
  };
  const length = (): number => {
    const count = numberBefore(':');
    take(1); // the quote or brace that opens
    return count;
  };

  const open: OpenList[] = [];
  for (;;) {
    let value: PhpValue;
    const kind = text[at];
    take(2);
    if (kind === 'i') value = numberBefore(';');
    else if (kind === 's') {
      value = take(length());
      take(2);
    } else if (kind === 'a') {
      const left = length();
      if (left > 0 && at < text.length) {
        open.push({ entries: [], left, isAtKey: true });
        continue;
      }
      value = [];
      take(1);
    }
    // A finished value ends its list when it was the last one, and then that list is a finished value.
    for (;;) {
      const list = open.at(-1);
      if (!list) return value;
      if (!list.isAtKey) {
        list.entries.push(value);
        list.left--;
      }
      list.isAtKey = !list.isAtKey;
      if (list.left > 0 && at < text.length) break;
      open.pop();
      take(1);
      value = list.entries;
    }
  }
}

/** An answer as the site keeps it: lists in PHP's form, all else as it was written. */
export const readAnswer = (answer: string | undefined): PhpValue =>
  answer !== undefined && /^a:\d+:\{/.test(answer) ? unserializePhp(answer) : answer;
