export type GroupRole = 'members' | 'mods' | 'admins';

export type Invitation = { to: number; from: number; message: string; date: string };

export type GroupRow = {
  id: number;
  slug: string;
  name: string;
  status: 'public' | 'private' | 'hidden';
  description: string;
  picture: string; // empty: none
  cover: string;
  creator: number;
  admins: readonly number[];
  mods: readonly number[];
  members: readonly number[]; // everybody who belongs to it
  joined?: Readonly<Record<number, string>>; // when, of those who came after the first day
  banned: readonly number[];
  invited: readonly Invitation[];
  requests: readonly number[];
  parent: number; // 0: none
  types: readonly string[];
  admits: readonly string[]; // profile types that may join without asking
  posting: GroupRole;
  albums: GroupRole;
  forum: number; // 0: none
  created: string;
};

/** A public group of one member, who made it. */
export const groupOf = (
  creator: number,
): Omit<GroupRow, 'id' | 'slug' | 'name' | 'description' | 'created'> => ({
  status: 'public',
  picture: '',
  cover: '',
  creator,
  admins: [creator],
  mods: [],
  members: [creator],
  banned: [],
  invited: [],
  requests: [],
  parent: 0,
  types: [],
  admits: [],
  posting: 'members',
  albums: 'members',
  forum: 0,
});

declare module '../../core/types' {
  interface Tables {
    groups: GroupRow;
  }
}
