/*
 * Translates the site's page names into the app's creation steps and menu items, and those into
 * routes, label keys and icons. Both menuOf and nextStep rely on inOrder: the site's list only
 * tells what is offered, while the order comes from the lists here. nextStep also leaves out steps
 * that its caller can't show, and its undefined marks the end of the sequence.
 */
import { capitalizeString } from '@/common/text';
import type { RouteName } from '@/navigation/routes';
import { glyph } from '@/ui/icons/glyph';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import type { IconRecord } from '@/ui/icons/Icon';

/** The steps in which a group is created, in their order. */
export const tabs = [
  'details',
  'group-settings',
  'forum',
  'courses',
  'photo',
  'coverPhoto',
  'invites',
  'topics',
] as const;
export type Step = (typeof tabs)[number];

const menuOrder = [
  'details',
  'group-settings',
  'topics',
  'forum',
  'courses',
  'photo',
  'coverPhoto',
  'members',
  'requests',
  'delete',
] as const;
export type MenuItem = (typeof menuOrder)[number];

/** What the site calls the pages on which a group is managed. */
const stepsOfPages: Readonly<Record<string, Step | undefined>> = {
  'edit-details': 'details',
  'group-settings': 'group-settings',
  forum: 'forum',
  courses: 'courses',
  'group-avatar': 'photo',
  'group-cover-image': 'coverPhoto',
  'manage-members': 'invites',
  topics: 'topics',
};
/**
 * The spread must come first: 'manage-members' means 'invites' while a group is being created, and
 * is overwritten with 'members' for the menu.
 */
const itemsOfPages: Readonly<Record<string, MenuItem | undefined>> = {
  ...(stepsOfPages as Record<string, MenuItem>),
  'manage-members': 'members',
  'membership-requests': 'requests',
  'delete-group': 'delete',
};

const inOrder = <T extends string>(
  order: readonly T[],
  names: Readonly<Record<string, T | undefined>>,
  pages: readonly string[],
): T[] => {
  // An unknown page adds undefined, which matches no name, and repeated pages collapse. With the
  // menu's order, ['courses', 'x', 'edit-details'] gives ['details', 'courses'].
  const offered = new Set(pages.map(page => names[page]));
  return order.filter(name => offered.has(name));
};

export const menuOf = (pages: readonly string[]): MenuItem[] => inOrder(menuOrder, itemsOfPages, pages);

/** The step after the current one; a step that isn't offered leads to the first that is. */
export const nextStep = (
  current: Step,
  pages: readonly string[],
  isOffered: (step: Step) => boolean,
): Step | undefined => {
  // The current step stays in even if isOffered rejects it, as its position is needed to find the
  // one after it.
  const steps = inOrder(tabs, stepsOfPages, pages).filter(step => step === current || isOffered(step));
  // A step missing from the list has index -1, so the sum is 0 and picks the first; after the last
  // step the result is undefined.
  return steps[steps.indexOf(current) + 1];
};

/**
 * Forum and courses share a screen, so a route name alone doesn't tell which step is open.
 */
const routes = {
  details: 'GroupManageDetails',
  'group-settings': 'GroupManageSettings',
  forum: 'GroupManageSettingsForm',
  courses: 'GroupManageSettingsForm',
  photo: 'GroupManagePhoto',
  coverPhoto: 'GroupManageCoverPhoto',
  invites: 'SelectGroupMembers',
  members: 'GroupManageMembers',
  requests: 'GroupManageRequests',
  topics: 'GroupTopics',
  delete: 'GroupManageDelete',
} as const satisfies Readonly<Record<Step | MenuItem, RouteName>>;
export const routeOf = (step: Step | MenuItem) => routes[step];

/** The key of a step's name; courses have the name that the site gives them. */
export const labelOf = (step: Step | MenuItem, courses: string): string =>
  step === 'courses' ? courses : `group:item${capitalizeString(step)}`;

const glyphs: Readonly<Record<string, GlyphName | undefined>> = {
  details: 'pencil',
  'group-settings': 'tools',
  forum: 'comments',
  courses: 'course',
  photo: 'image',
  coverPhoto: 'image',
  members: 'user-avatar',
  requests: 'user-plus',
  topics: 'grid-large',
  delete: 'trash',
};

/**
 * A step without a glyph, such as 'invites', gives an empty string and not an error.
 */
export const mapIcon = (step: string): IconRecord | '' => {
  const name = glyphs[step];
  return name ? glyph(name) : '';
};
