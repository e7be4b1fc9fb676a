import fs from 'node:fs';
import { SourceMap, type SourceMapPayload } from 'node:module';

const maps = new Map<string, SourceMap>();

function mapOf(script: string): SourceMap {
  const known = maps.get(script);
  if (known) return known;
  const map = new SourceMap(JSON.parse(fs.readFileSync(`${script}.map`, 'utf8')) as SourceMapPayload);
  maps.set(script, map);
  return map;
}

const lines = 12; // of a stack: further down lie the kits that called us

/** An error with the places in our own files, in place of those in the built script. */
export function readable(error: Error): string {
  const places = error.stack?.split('\n').filter(line => line.startsWith('    at ')) ?? [];
  const stack = [String(error), ...places.slice(0, lines)].join('\n');
  return stack.replace(
    /(\/\S*\/app\.js):(\d+):(\d+)/g,
    (place, script: string, line: string, column: string) => {
      const entry = mapOf(script).findEntry(Number(line) - 1, Number(column) - 1);
      if (!('originalSource' in entry && entry.originalSource)) return place;
      return `${entry.originalSource.replace(/^\//, '')}:${entry.originalLine + 1}:${entry.originalColumn + 1}`;
    },
  );
}
