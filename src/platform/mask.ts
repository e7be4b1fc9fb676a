const secretName =
  /^(authorization|bypass-tutor|memberpress-api-key|cookie|set-cookie|fxapp-cookie|.*api[-_]?(auth[-_]?)?key|encryptionkey|pass(word|_?wd|\d)?|.*[-_]?(token|secret|password(_confirm)?)|secret[-_]?key|tutor_lms_auth|receipt|transactionreceipt)$/i;
/** In an address, and in form text, which begins with a name. */
const secretInText =
  /((?:^|[?&#])(?:[^=&#\s]*(?:token|secret|password)|(?:api|secret)[-_]?key|key|login|signature)=)[^&#\s]+/gi;

/** A copy for logs, traces and reports: secrets are blanked by name, also inside texts. */
export function maskSecrets(value: unknown, depth = 6): unknown {
  if (typeof value === 'string') return value.replace(secretInText, '$1***');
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
