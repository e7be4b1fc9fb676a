export const secretName =
  /^(authorization|bypass-tutor|memberpress-api-key|cookie|set-cookie|fxapp-cookie|.*api[-_]?(auth[-_]?)?key|encryptionkey|(.*_)?pass(word|_?wd|\d)?|.*[-_]?(token|secret|password(_confirm)?)|secret[-_]?key|tutor_lms_auth|receipt|transactionreceipt)$/i;
/** In an address, and in form text, which begins with a name. */
const secretInText =
  /((?:^|[?&#])(?:[^=?&#\s]*(?:token|secret|password)|(?:api|secret)[-_]?key|key|login|signature)=)[^&#\s]+/gi;

/** Read as a whole: looked for from each place in a long one, a token would take seconds. */
const run = /[\w.-]+/g;
function maskToken(text: string): string {
  const at = text.search(/\beyJ/);
  const [, , signature, ...rest] = at < 0 ? [] : text.slice(at).split('.');
  if (signature === undefined) return text;
  return `${text.slice(0, at)}***${rest.join('') === '' ? '.'.repeat(rest.length) : ''}`; // a sentence ends there
}
/** A field of a record within a longer text, whose quotes may be escaped. */
const field = /(?<!\\)(\\*")([\w-]+)\1(\s*:\s*)\1([^"\\]+)\1/g;

function maskText(text: string): string {
  if (/^\s*[[{]/.test(text)) {
    try {
      return JSON.stringify(maskSecrets(JSON.parse(text)));
    } catch {
      // only looks like a record
    }
  }
  if (!/[="]|eyJ/.test(text)) return text;
  return text
    .replace(secretInText, '$1***')
    .replace(run, maskToken)
    .replace(field, (whole, quote: string, name: string, colon: string) =>
      secretName.test(name) ? `${quote}${name}${quote}${colon}${quote}***${quote}` : whole,
    );
}

/** A copy for logs, traces and reports: secrets are blanked by name, also inside texts. */
export function maskSecrets(value: unknown, depth = 6): unknown {
  if (typeof value === 'string') return maskText(value);
  if (typeof value === 'function') return '[function]';
  if (value === null || typeof value !== 'object') return value;
  if (depth === 0) return '[…]';
  if (Array.isArray(value)) return value.map(item => maskSecrets(item, depth - 1));
  if (value instanceof Error) return { name: value.name, message: maskSecrets(value.message) };
  const isField = 'name' in value && 'value' in value && typeof value.name === 'string';
  return Object.fromEntries(
    Object.entries(value).map(([name, inner]) => [
      name,
      inner && (secretName.test(name) || (isField && name === 'value' && secretName.test(String(value.name))))
        ? '***'
        : maskSecrets(inner, depth - 1),
    ]),
  );
}
