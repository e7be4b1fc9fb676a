/*
 * Reads the table of hooks from its text file into rows grouped by api. All before the first blank
 * line is skipped, and a line indented by six spaces or more is joined to the one above it.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/** A row of hookFields.txt. */
export interface HookRow {
  fallback: string;
  setter: string;
  effect: string;
  fields: string[];
}

export function readHookTable(): [api: string, rows: HookRow[]][] {
  const text = readFileSync(join(__dirname, '..', 'hooks', 'hookFields.txt'), 'utf8');
  const table = text
    .slice(text.indexOf('\n\n'))
    .trim()
    .replace(/\n {6}/g, ' ');
  // A line that starts with a word character opens a new group; the indented lines under it are
  // its rows.
  return table.split(/\n(?=\w)/).map(block => {
    const [api = '', ...lines] = block.trim().split(/\n\s*/);
    const rows = lines.map(line => {
      // The last colon counts, so a fallback may hold one itself. `a | set b: x y` gives the
      // fallback `a`, the setter `set`, the effect `b` and the fields `x` and `y`; without `b` the
      // effect would be `stores`.
      const at = line.lastIndexOf(': ');
      const [fallback = '', change = ''] = line.slice(0, at).split(' | ');
      const [setter = '', ...effect] = change.split(' ');
      return {
        fallback,
        setter,
        effect: effect.join(' ') || 'stores',
        fields: line.slice(at + 2).split(' '),
      };
    });
    return [api, rows];
  });
}
