/*
 * Turns the raw bytes of a request into one record of fields and one of files, and reads cookie
 * headers. Form fields go through `nested`: `steps` splits a name, `put` grows a tree of maps from
 * the pieces, and `grown` turns that tree into lists and records. JSON skips this path. Input that
 * cannot be parsed as JSON or as a multipart form ends in a refusal with status 400.
 */
import { refuse } from './manners';
import type { Fields, SentFile } from './types';

type Branch = Map<string, unknown>;

/** "fields[0][value][]" is a way through records and lists, as PHP reads it. */
const steps = (name: string) => {
  // The example gives "fields", "0", "value" and "". A name without brackets, or with text after
  // them such as "a[b]c", does not match and stays whole.
  const [, first = name, rest = ''] = /^([^[]+)((?:\[[^\]]*\])+)$/.exec(name) ?? [];
  return [first, ...Array.from(rest.matchAll(/\[([^\]]*)\]/g), ([, step = '']) => step)];
};

function put(branch: Branch, [step = '', ...rest]: string[], value: unknown): void {
  // Empty brackets take the next free number, counted by the entries so far: "ids[]" sent twice
  // fills "0" and "1".
  const name = step === '' ? String(branch.size) : step;
  if (rest.length === 0) {
    // A name sent twice keeps its last value.
    branch.set(name, value);
    return;
  }
  const next = branch.get(name);
  // A plain value in the way is replaced: "a=1&a[b]=2" leaves a record with b alone.
  const below: Branch = next instanceof Map ? (next as Branch) : new Map<string, unknown>();
  branch.set(name, below);
  put(below, rest, value);
}

function grown(value: unknown): unknown {
  if (!(value instanceof Map)) return value;
  const entries = [...(value as Branch)].map(([name, below]) => [name, grown(below)] as const);
  // A list needs the names 0, 1, 2 and so on, in that order. With "0" and "2" the result is a
  // record.
  const isList = entries.every(([name], index) => name === String(index));
  return isList ? entries.map(([, below]) => below) : Object.fromEntries(entries);
}

/** The nested record that flat names stand for. */
export function nested(entries: Iterable<readonly [string, unknown]>): Fields {
  const root: Branch = new Map();
  for (const [name, value] of entries) put(root, steps(name), value);
  // The top level skips the test for lists, so the result is a record even if its names are
  // numbers.
  return Object.fromEntries([...root].map(([name, value]) => [name, grown(value)]));
}

export interface ReadBody {
  body: Fields;
  files: Record<string, SentFile>;
}

/** JSON, form text and multipart forms give the same record. */
export async function readBody(bytes: Uint8Array<ArrayBuffer>, contentType: string): Promise<ReadBody> {
  if (bytes.byteLength === 0) return { body: {}, files: {} };
  if (contentType.startsWith('multipart/form-data')) {
    // `Response` serves as the parser of multipart forms. It finds the boundary in the content
    // type, so that header has to come along.
    const answer = new Response(bytes, { headers: { 'content-type': contentType } });
    const form = await answer
      .formData()
      .catch(() => refuse(400, 'rest_invalid_form', 'The form could not be read.'));
    const files: Record<string, SentFile> = {};
    const entries: [string, string][] = [];
    // React Native's types of the form hide that of Node.
    for (const [name, value] of form as unknown as Iterable<[string, string | File]>) {
      // A file name ending in "[]" gets the number of files read so far, or a second "files[]"
      // would overwrite the first.
      if (typeof value === 'string') entries.push([name, value]);
      else
        files[name.replace(/\[\]$/, `[${Object.keys(files).length}]`)] = {
          name: value.name,
          type: value.type,
          size: value.size,
          bytes: new Uint8Array(await value.arrayBuffer()),
        };
    }
    return { body: nested(entries), files };
  }
  const sent = new TextDecoder().decode(bytes);
  // The first character counts as well as the header, so JSON sent under a form's content type is
  // still read as JSON.
  if (/^\s*[[{]/.test(sent) || contentType.includes('json')) {
    try {
      return { body: JSON.parse(sent) as Fields, files: {} };
    } catch {
      refuse(400, 'rest_invalid_json', 'Invalid JSON body passed.');
    }
  }
  return { body: nested(new URLSearchParams(sent)), files: {} };
}

export function readCookies(...headers: string[]): Record<string, string> {
  const pairs = headers.flatMap(header => header.split(/;\s*/)).filter(pair => pair.includes('='));
  const decode = (value: string) => {
    try {
      return decodeURIComponent(value);
    } catch {
      // Broken percent signs make the decoding throw; the value is then kept as it was sent.
      return value;
    }
  };
  return Object.fromEntries(
    pairs.map(pair => {
      // Cuts at the first "=", so "a=b=c" gives "b=c" for a.
      const at = pair.indexOf('=');
      return [pair.slice(0, at).trim(), decode(pair.slice(at + 1))];
    }),
  );
}
