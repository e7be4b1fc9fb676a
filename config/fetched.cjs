const { spawnSync } = require('node:child_process');
const crypto = require('node:crypto');
const fs = require('node:fs');
const path = require('node:path');

const root = path.join(__dirname, '..');

const fetchInto = `
const [address, file] = process.argv.slice(1);
fetch(address).then(async answer => {
  if (!answer.ok) throw new Error('status ' + answer.status);
  require('node:fs').writeFileSync(file, Buffer.from(await answer.arrayBuffer()));
}).catch(error => { console.error(error.cause?.message ?? error.message); process.exit(1); });
`;

/** Firebase's plugins want a file as soon as the configuration is read, and that can't wait for an answer. */
function localFile(name) {
  if (!/^https?:/.test(name ?? '')) return name || undefined;
  const mark = crypto.createHash('sha256').update(name).digest('hex').slice(0, 16);
  const file = path.join('.cache/fetched', mark + path.extname(new URL(name).pathname));
  // Later steps of the same build use what the making of the native projects has brought.
  if (process.argv.includes('prebuild') || !fs.existsSync(path.join(root, file))) {
    fs.mkdirSync(path.join(root, path.dirname(file)), { recursive: true });
    const done = spawnSync(process.execPath, ['-e', fetchInto, name, path.join(root, file)], {
      encoding: 'utf8',
    });
    if (done.status !== 0) throw new Error(`${name} could not be fetched: ${done.stderr.trim()}`);
  }
  return file;
}

module.exports = { localFile };
