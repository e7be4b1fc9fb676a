/*
 * Checks and requests permissions, giving the same three answers on both systems. iPhones are
 * asked through Expo's modules, whose flags toAnswer translates; otherwise the kind is looked up
 * as an Android permission name. A kind that the system's table lacks counts as granted without a
 * prompt.
 */
import { Camera } from 'expo-camera';
import * as MediaLibrary from 'expo-media-library';
import * as Notifications from 'expo-notifications';
import { type Permission, PermissionsAndroid, Platform } from 'react-native';

import { attempt } from '../kit';
import type { PermissionAnswer, PermissionKind, Permissions } from './types';

interface Asked {
  granted: boolean;
  canAskAgain: boolean;
}
/**
 * granted decides first. Only when both flags are false is the answer 'never_ask_again'.
 */
const toAnswer = ({ granted, canAskAgain }: Asked): PermissionAnswer =>
  granted ? 'granted' : canAskAgain ? 'denied' : 'never_ask_again';

/** How iPhones are asked; there is no permission to write files. */
const onIos: Partial<Record<PermissionKind, { check(): Promise<Asked>; request(): Promise<Asked> }>> = {
  camera: { check: Camera.getCameraPermissionsAsync, request: Camera.requestCameraPermissionsAsync },
  photos: {
    check: () => MediaLibrary.getPermissionsAsync(),
    request: () => MediaLibrary.requestPermissionsAsync(),
  },
  addPhotos: {
    // The argument true asks for adding alone, without reading the library.
    check: () => MediaLibrary.getPermissionsAsync(true),
    request: () => MediaLibrary.requestPermissionsAsync(true),
  },
  notifications: {
    check: () => Notifications.getPermissionsAsync(),
    request: () => Notifications.requestPermissionsAsync(),
  },
};

/** What Android wants to be asked; choosing photos needs no permission, nor do notifications before version 33. */
const onAndroid: Partial<Record<PermissionKind, Permission>> = {
  camera: 'android.permission.CAMERA',
  writeStorage: 'android.permission.WRITE_EXTERNAL_STORAGE',
  ...(Number(Platform.Version) < 29 && { addPhotos: 'android.permission.WRITE_EXTERNAL_STORAGE' }),
  ...(Number(Platform.Version) >= 33 && { notifications: 'android.permission.POST_NOTIFICATIONS' }),
};

async function check(kind: PermissionKind): Promise<PermissionAnswer> {
  if (Platform.OS === 'ios')
    return toAnswer((await onIos[kind]?.check()) ?? { granted: true, canAskAgain: true });
  const name = onAndroid[kind];
  // Android's check knows just yes or no, so a permission refused for good is 'denied' here too;
  // only request tells the difference.
  return !name || (await PermissionsAndroid.check(name)) ? 'granted' : 'denied';
}

async function request(kind: PermissionKind): Promise<PermissionAnswer> {
  if (Platform.OS === 'ios')
    return toAnswer((await onIos[kind]?.request()) ?? { granted: true, canAskAgain: true });
  const name = onAndroid[kind];
  // Android's own answers are the same three words and need no translation. On version 32
  // 'notifications' has no name in the table, so it is granted at once.
  return name ? PermissionsAndroid.request(name) : 'granted';
}

export const permissions: Permissions = {
  check: kind => attempt(() => check(kind)),
  request: (...kinds) =>
    attempt(async () => {
      const answers: PermissionAnswer[] = [];
      // Awaiting inside the loop keeps two prompts from competing and the answers in the order of
      // the kinds. If one request throws, the answers so far are lost.
      for (const kind of kinds) answers.push(await request(kind));
      return answers;
    }),
};
