import fs from 'node:fs';
import path from 'node:path';

import { type Call, NativeError, type Scope, taken } from '../engine';
import { SharedObject } from '../expo';
import type { Inside, Native } from '../inside';

const withoutScheme = (file: string) => file.replace(/^file:\/\//, '');

/** What a kit keeps for itself, by the address of its place. */
class Place extends SharedObject {
  constructor(public uri: string) {
    super();
  }
  protected get path() {
    return decodeURIComponent(withoutScheme(this.uri));
  }
  get exists() {
    return fs.existsSync(this.path);
  }
  validatePath() {}
  delete() {
    fs.rmSync(this.path, { recursive: true });
  }
}
class StoredFile extends Place {
  create() {
    fs.writeFileSync(this.path, '');
  }
  write(content: string | Uint8Array, options?: { encoding?: BufferEncoding }) {
    fs.writeFileSync(this.path, content, options?.encoding);
  }
  rename(name: string) {
    const before = this.path;
    this.uri = this.uri.replace(/[^/]*$/, name);
    fs.renameSync(before, this.path);
  }
  async text() {
    return fs.readFileSync(this.path, 'utf8');
  }
}
class Folder extends Place {
  create() {
    fs.mkdirSync(this.path, { recursive: true });
  }
  listAsRecords() {
    return fs.readdirSync(this.path, { withFileTypes: true }).map(entry => ({
      isDirectory: entry.isDirectory(),
      uri: `file://${path.join(this.path, entry.name)}`,
    }));
  }
}

interface DownloadOptions {
  path?: string;
  overwrite?: boolean;
  followRedirect?: boolean;
  IOSBackgroundTask?: boolean;
}

/** Files, and downloads into them. */
export function files(inside: Inside) {
  const { system, disk } = inside;
  const isIos = system === 'ios';
  const running = new Map<string, AbortController>();
  const watched = new Set<string>();
  /** Apple's half tells in text, Android's in records. */
  const tell = (event: string, value: Scope) => inside.emit(event, isIos ? JSON.stringify(value) : value);
  const missing = (file: string) => new NativeError('ENOENT', `No such file '${file}'`);

  async function download(
    options: DownloadOptions,
    task: string,
    method: string,
    url: string,
    headers: Record<string, string>,
    done: Call,
  ) {
    const control = new AbortController();
    running.set(task, control);
    // Apple's system runs these by itself: it follows redirects always, and tells the status alone.
    const isSystemTask = isIos && options.IOSBackgroundTask === true;
    const target = withoutScheme(options.path ?? path.join(disk.cache, task));
    try {
      const answer = await fetch(url, {
        method,
        headers,
        redirect: options.followRedirect === false && !isSystemTask ? 'manual' : 'follow',
        signal: control.signal,
      });
      const info = {
        taskId: task,
        state: '2',
        headers: Object.fromEntries(answer.headers),
        redirects: [url],
        respType: 'blob',
        timeout: false,
        status: answer.status,
      };
      if (!isSystemTask) tell('ReactNativeBlobUtilState', info);
      const total = Number(answer.headers.get('content-length')) || -1;
      let written = 0;
      let isBegun = options.overwrite === false;
      const write = (bytes: Uint8Array) => {
        // Apple's half takes no notice of what finds no room.
        const isLost = disk.isFull && isIos && !isSystemTask;
        if (!isLost) disk.takeRoom();
        fs.mkdirSync(path.dirname(target), { recursive: true });
        fs.writeFileSync(target, isLost ? '' : bytes, { flag: isBegun ? 'a' : 'w' });
        isBegun = true;
      };
      const held: Uint8Array[] = []; // by the system, until all has come
      for await (const bytes of answer.body ?? []) {
        if (isSystemTask) held.push(bytes);
        else write(bytes);
        written += bytes.length;
        if (watched.has(task))
          tell('ReactNativeBlobUtilProgress', { taskId: task, written, total, chunk: '' });
      }
      write(Buffer.concat(held));
      inside.later(() => done(null, 'path', target, isIos ? { status: answer.status } : info));
    } catch (error) {
      const isCanceled = control.signal.aborted;
      const message = isCanceled ? (isIos ? 'task cancelled' : 'Canceled') : (error as Error).message;
      inside.later(() => (isIos ? done(message, '', null, { status: 0 }) : done(message, null, null)));
    } finally {
      running.delete(task);
    }
  }

  const modules: Record<string, Native> = {
    ReactNativeBlobUtil: {
      getConstants: () => ({
        DocumentDir: disk.documents,
        CacheDir: disk.cache,
        MainBundleDir: disk.app,
        DownloadDir: isIos ? '' : disk.shared,
        LegacyDownloadDir: isIos ? '' : disk.shared,
      }),
      exists: (file: string, answer: Call) => {
        const found = fs.statSync(withoutScheme(file), { throwIfNoEntry: false });
        inside.later(() => answer(Boolean(found), found?.isDirectory() ?? false));
      },
      mkdir: async (folder: string) => {
        if (fs.existsSync(withoutScheme(folder)))
          throw new NativeError('EEXIST', `Folder '${folder}' already exists`);
        fs.mkdirSync(withoutScheme(folder), { recursive: true });
        return true;
      },
      ls: async (folder: string) => {
        if (!fs.existsSync(withoutScheme(folder))) throw missing(folder);
        return fs.readdirSync(withoutScheme(folder));
      },
      stat: (file: string, answer: Call) => {
        const found = fs.statSync(withoutScheme(file), { throwIfNoEntry: false });
        if (!found)
          return inside.later(() => answer(`failed to stat path \`${file}\` because it does not exist`));
        const facts = {
          filename: path.basename(file),
          path: withoutScheme(file),
          size: String(found.size),
          type: found.isDirectory() ? 'directory' : 'file',
          lastModified: String(found.mtimeMs),
        };
        return inside.later(() => answer(null, facts));
      },
      unlink: (file: string, answer: Call) => {
        const isThere = fs.existsSync(withoutScheme(file));
        if (isThere) fs.rmSync(withoutScheme(file), { recursive: true });
        inside.later(() => (isThere ? answer(null, true) : answer(`No such file '${file}'`, false)));
      },
      mv: (from: string, to: string, answer: Call) => {
        const hasFolder = fs.existsSync(path.dirname(withoutScheme(to)));
        if (hasFolder) fs.renameSync(withoutScheme(from), withoutScheme(to));
        inside.later(() => (hasFolder ? answer() : answer('mv failed because the destination is missing')));
      },
      readFile: async (file: string, encoding: string) => {
        if (!fs.existsSync(withoutScheme(file))) throw missing(file);
        return fs.readFileSync(withoutScheme(file), encoding === 'base64' ? 'base64' : 'utf8');
      },
      writeFile: async (file: string, encoding: string, data: string) => {
        disk.takeRoom();
        const bytes = Buffer.from(data, encoding === 'base64' ? 'base64' : 'utf8');
        fs.mkdirSync(path.dirname(withoutScheme(file)), { recursive: true });
        fs.writeFileSync(withoutScheme(file), bytes);
        return bytes.length;
      },
      fetchBlob: (
        options: DownloadOptions,
        task: string,
        method: string,
        url: string,
        headers: Record<string, string>,
        _body: unknown,
        done: Call,
      ) => {
        inside.note('download', url, taken(headers));
        void download(taken(options), task, method, url, taken(headers), done);
      },
      excludeFromBackupKey: async (url: string) => {
        const file = decodeURIComponent(withoutScheme(url));
        if (!fs.existsSync(file)) throw missing(url);
        inside.note('left out of the backup', file);
        return true;
      },
      enableProgressReport: (task: string) => void watched.add(task),
      cancelRequest: (task: string, answer: Call) => {
        running.get(task)?.abort();
        answer(null, null);
      },
      addCompleteDownload: async ({ path: file }: { path: string }) => {
        if (!fs.existsSync(file)) throw new NativeError('EUNSPECIFIED', `There is no file ${file}`);
        inside.note('download announced', file);
      },
    },
    FileViewerTurbo: {
      open: async (file: string) => {
        if (!fs.existsSync(withoutScheme(file))) throw new Error('File not found');
        inside.note('file opened', file);
      },
    },
  };
  const expo: Record<string, Native> = {
    FileSystem: {
      cacheDirectory: `file://${disk.cache}/`,
      documentDirectory: `file://${disk.documents}/`,
      bundleDirectory: `file://${disk.app}/`,
      FileSystemFile: StoredFile,
      FileSystemDirectory: Folder,
    },
    ExponentFileSystem: {
      documentDirectory: `file://${disk.documents}/`,
      cacheDirectory: `file://${disk.cache}/`,
    },
    ExpoSharing: {
      shareAsync: async (url: string) => {
        if (!fs.existsSync(decodeURIComponent(withoutScheme(url))))
          throw new Error(`There is no file ${url}`);
        inside.note('file shared', url);
      },
    },
  };
  return {
    modules,
    expo,
    end() {
      for (const control of running.values()) control.abort();
    },
  };
}
