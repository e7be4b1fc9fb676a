import { Platform } from 'react-native';
import ReactNativeBlobUtil from 'react-native-blob-util';

import { PlatformError, saysFull } from '../errors';
import { files, makeFolder } from '../files';
import { folderOf } from '../files/paths';
import { pastCache } from '../http/transport';
import { startDownload, type Wire } from './run';
import type { Downloads } from './types';

const toError = (error: unknown) => {
  const message = error instanceof Error ? error.message : String(error);
  return new PlatformError(saysFull(message) ? 'disk_full' : 'network', message, error);
};

const wireOf =
  (background: boolean): Wire =>
  ({ url, headers, file, append, onProgress }) => {
    let stop: (() => void) | undefined;
    let isCanceled = false;
    const run = async () => {
      await makeFolder(folderOf(file));
      const task = ReactNativeBlobUtil.config({
        path: file,
        overwrite: !append,
        followRedirect: false,
        indicator: true,
        IOSBackgroundTask: background,
      }).fetch('GET', url, pastCache(headers));
      stop = () => void task.cancel();
      if (isCanceled) stop();
      void task.progress({ interval: 250 }, (received, total) =>
        onProgress(Number(received), Number(total) > 0 ? Number(total) : undefined),
      );
      const info = (await task).info();
      const given = Object.entries((info.headers ?? {}) as Record<string, string>);
      return {
        status: info.status,
        headers: Object.fromEntries(given.map(([name, value]) => [name.toLowerCase(), value])),
      };
    };
    return {
      done: run().catch((error: unknown) => {
        throw toError(error);
      }),
      cancel() {
        isCanceled = true;
        stop?.();
      },
    };
  };

const wire = wireOf(false);
const backgroundWire = Platform.OS === 'ios' ? wireOf(true) : undefined;

export const downloads: Downloads = {
  start: request => startDownload(request, files, wire, backgroundWire),
};
