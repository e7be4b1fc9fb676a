import ReactNativeBlobUtil from 'react-native-blob-util';

import { PlatformError } from '../errors';
import { files, makeFolder } from '../files';
import { folderOf } from '../files/paths';
import { quietly } from '../kit';
import { startDownload, type Wire } from './run';
import type { Downloads } from './types';

const toError = (error: unknown) => {
  const message = error instanceof Error ? error.message : String(error);
  return new PlatformError(/no ?space|ENOSPC/i.test(message) ? 'disk_full' : 'network', message, error);
};

const wire: Wire = ({ url, headers, file, append, background, onProgress }) => {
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
    }).fetch('GET', url, { ...headers });
    stop = () => void task.cancel();
    if (isCanceled) stop();
    void task.progress({ interval: 250 }, (received, total) =>
      onProgress(Number(received), Number(total) > 0 ? Number(total) : undefined),
    );
    const info = (await task).info();
    const given = Object.entries(info.headers as Record<string, string>);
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

export const downloads: Downloads = {
  start(request) {
    const task = startDownload(request, files, wire);
    const { notification: title } = request;
    if (title === undefined || files.publicDownloads === null) return task;
    const done = task.done.then(result => {
      quietly('Announcing a download', () =>
        ReactNativeBlobUtil.android.addCompleteDownload({
          title,
          description: title,
          mime: result.headers['content-type']?.split(';')[0] ?? 'application/octet-stream',
          path: result.path,
          showNotification: true,
        }),
      );
      return result;
    });
    return { ...task, done };
  },
};
