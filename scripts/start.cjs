/**
 * Runs the app in the browser against the local site.
 *
 *     npm start -- [--port N] [--ios] [--live] [--host ADDRESS] [--size large] [--preset NAME]
 */
const net = require('node:net');
const path = require('node:path');

const {
  root,
  stop,
  readOptions,
  checkNode,
  installPackages,
  buildBrowserForm,
  runBeside,
  typescript,
} = require('./lib/project.cjs');

const known = {
  port: { type: 'string', default: '4000' },
  host: { type: 'string', default: '127.0.0.1' },
  ios: { type: 'boolean', default: false },
  live: { type: 'boolean', default: false },
  size: { type: 'string' },
  preset: { type: 'string' },
};

/**
 * Listens for a moment to find out. Any listening error counts as taken, and true comes only once
 * the probe has closed, so the port is free again for the real server.
 */
function isFree(port, host) {
  return new Promise(resolve => {
    const probe = net.createServer();
    probe.once('error', () => resolve(false));
    probe.listen(port, host, () => probe.close(() => resolve(true)));
  });
}

async function main() {
  const options = readOptions(known, '--port N, --ios, --live, --host ADDRESS, --size large, --preset NAME');
  const port = Number(options.port);
  checkNode();
  // An empty text becomes 0 and a word becomes NaN, and both stop here. The limit of 65,000 leaves
  // room below 65,535 for the ports that follow.
  if (!Number.isInteger(port) || port < 1 || port > 65_000) stop(`"${options.port}" is no port number.`);
  // The site answers for outside hosts on the next port; live reload takes the one after.
  for (const each of options.live ? [port, port + 1, port + 2] : [port, port + 1])
    if (!(await isFree(each, options.host)))
      stop(
        `Port ${each} is in use. Stop what runs there, or choose another: npm start -- --port ${port + 10}`,
      );
  installPackages();

  const site = ['--port', String(port), '--host', options.host];
  if (options.size) site.push('--size', options.size);
  if (options.preset) site.push('--preset', options.preset);
  if (options.ios) site.push('--ios');
  if (options.live) {
    const bundler = String(port + 2);
    // BUILD_RECORD stands before the spread, so a value from the shell wins over it; the entries
    // after the spread override the shell. The bundler gets no input, so it does not take keys
    // from this terminal.
    runBeside(
      process.execPath,
      [path.join(root, 'node_modules/expo/bin/cli'), 'start', '--web', '--port', bundler],
      {
        stdio: ['ignore', 'inherit', 'inherit'],
        env: {
          BUILD_RECORD: 'development',
          ...process.env,
          EXPO_OFFLINE: '1',
          EXPO_NO_TELEMETRY: '1',
          BROWSER: 'none',
        },
      },
    );
    // With port 4000 the bundler listens on 4002, and the site learns its address here instead of
    // a folder of built files.
    site.push('--bundler', `http://127.0.0.1:${bundler}`);
  } else {
    site.push('--web', buildBrowserForm());
  }
  // Options for Node must stand before the script's path, and the site's own after it.
  const running = runBeside(process.execPath, [...typescript, path.join(root, 'site/main.ts'), ...site]);
  // This script ends with the site and passes on its exit code. A site ended by a signal has the
  // code null, which becomes 0.
  running.on('exit', code => process.exit(code ?? 0));
}

void main();
