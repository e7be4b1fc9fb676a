/**
 * Names the permissions the app can ask for, their possible answers and the two ways of asking.
 */
export type PermissionKind = 'camera' | 'photos' | 'addPhotos' | 'writeStorage' | 'notifications';

export type PermissionAnswer = 'granted' | 'denied' | 'never_ask_again';

export interface Permissions {
  check(kind: PermissionKind): Promise<PermissionAnswer>;
  request(...kinds: PermissionKind[]): Promise<PermissionAnswer[]>; // one prompt after the other
}
