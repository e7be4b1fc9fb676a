/**
 * Leaves a compressed form beside each script of a built app, as a host of a site does once: at best quality, which
 * takes seconds and saves a sixth of the way.
 *
 *     node scripts/lib/compress.cjs FOLDER
 */
const fs = require('node:fs');
const path = require('node:path');
const { promisify } = require('node:util');
const zlib = require('node:zlib');

const compress = promisify(zlib.brotliCompress);
const folder = process.argv[2];

async function main() {
  const files = fs.readdirSync(folder, { recursive: true }).filter(name => name.endsWith('.js'));
  await Promise.all(
    files.map(async name => {
      const file = path.join(folder, name);
      const bytes = await fs.promises.readFile(file);
      const params = {
        [zlib.constants.BROTLI_PARAM_QUALITY]: zlib.constants.BROTLI_MAX_QUALITY,
        [zlib.constants.BROTLI_PARAM_LGWIN]: 22,
        [zlib.constants.BROTLI_PARAM_SIZE_HINT]: bytes.length,
      };
      await fs.promises.writeFile(`${file}.br`, await compress(bytes, { params }));
    }),
  );
}

void main();
