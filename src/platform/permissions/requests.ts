import { device } from '../device';
import { messaging } from '../messaging';
import { permissions } from './index';
import type { PermissionAnswer } from './types';

/** The questions that downloads, uploads and notifications ask. None shows anything but the system's own prompt. */

export const checkStorageWritePermission = async (): Promise<boolean> =>
  (await permissions.check('writeStorage')) === 'granted';

export async function requestFileWritePermission(): Promise<PermissionAnswer> {
  const [answer = 'denied'] = await permissions.request('writeStorage');
  return answer;
}

export const requestFileUploadPermission = (): Promise<PermissionAnswer[]> =>
  permissions.request('writeStorage', 'camera');

export async function checkAndRequestIOSPhotoSavePermission(): Promise<boolean> {
  if ((await permissions.check('addPhotos')) === 'granted') return true;
  const [answer] = await permissions.request('addPhotos');
  return answer === 'granted';
}

/** On iPhones the messaging service asks and gives its own number: 1 is allowed. */
export async function requestNotificationPermission(): Promise<PermissionAnswer | number> {
  if (device.os === 'ios') return messaging.requestPermission();
  const [answer = 'denied'] = await permissions.request('notifications');
  return answer;
}
