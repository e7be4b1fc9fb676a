/*
 * Builds the app's menu once for the site and then fits it to each caller. The first step makes
 * the records for the tab bar, the 'more' screen and the header, with English labels and open
 * access. The second leaves out screens whose component or course system is off, translates the
 * labels, resolves links to pages and marks what the member may not open. It works on copies, so
 * the menu stored on the site stays the same for the next caller.
 */
import type { MenuIconRecord, MenuItemRecord, MenuRecord } from '@/records/settings';

import { resolveLink } from '../../core/links';
import type { Ask, Preset, Site } from '../../core/types';
import { type Language, say } from '../../core/words';
import { may } from '../members/rules';
import { pages } from '../pages/names';
import { products } from '../purchases/names';

type Shown = { label: string; icon: string; color?: string; uri?: string };

const tabColor = '#000000'; // the tab bar then uses its own

/**
 * The counter lives inside this function, so each menu starts at the same id and gets the same ids
 * as long as its items keep their order.
 */
function makeItems(site: Site) {
  let id = 3_950_001;
  // A uri makes the icon a custom one: 'boat' points to /wp-content/uploads/icon/boat.svg. Tabs
  // ignore the colour passed in and have no box.
  const icon = ({ icon: glyph, color = '#14678c', uri }: Shown, isTab: boolean): MenuIconRecord => ({
    type: uri ? 'custom' : 'fenwix',
    id: glyph,
    style: 'lined',
    box_style: isTab ? 'none' : 'box',
    color: isTab ? tabColor : color,
    ...(uri && { uri: `${site.url}/wp-content/uploads/icon/${uri}.svg`, uri_active: '' }),
  });
  // What is left in the last argument is spread at the end, so it can add item_id or replace a
  // default such as fx_access. isTab is taken out first and doesn't reach the record.
  const item = (
    type: MenuItemRecord['type'],
    object: string,
    shown: Shown,
    { data = {}, isTab = false, ...more }: Partial<MenuItemRecord> & { isTab?: boolean } = {},
  ): MenuItemRecord => ({
    id: id++,
    label: shown.label,
    type,
    object,
    icon_type: 'icon',
    data,
    icon: icon(shown, isTab),
    fx_access: { can_access: true },
    ...more,
  });
  // The items are made before this runs, so a section's id is higher than those of its items. The
  // five tabs take 3_950_001 to 3_950_005, the six items of 'Community' go up to 3_950_011, and
  // the section itself gets 3_950_012.
  const section = (label: string, items: MenuItemRecord[]): MenuItemRecord => ({
    id: id++,
    label,
    type: 'section',
    object: 'section',
    section: items,
  });
  return { icon, item, section };
}

export function menu(site: Site): MenuRecord {
  const { icon, item, section } = makeItems(site);
  // Without a colour the key is left out, and the icon falls back to its default blue.
  const core = (object: string, label: string, icon: string, color?: string) =>
    item('core', object, { label, icon, ...(color && { color }) });
  // isTab comes after the spread, so no caller can switch it off.
  const tab = (object: string, label: string, icon: string, more: Partial<MenuItemRecord> = {}) =>
    item('core', object, { label, icon }, { ...more, isTab: true });
  // The order of these calls decides the ids: an item put in here moves the ids of all that
  // follow.
  return {
    tabbar: [
      tab('activity', 'Activity', 'activity'),
      tab('app_page', 'Home', 'home', { item_id: pages.home, data: { id: pages.home } }),
      tab('groups', 'Groups', 'users'),
      tab('messages', 'Messages', 'inbox'),
      tab('more', 'More', 'ellipsis-h'),
    ],
    more: [
      section('Community', [
        core('members', 'Members', 'user-friends', '#2f8f5b'),
        core('forums', 'Discussions', 'comments-square', '#8a5bd0'),
        core('photos', 'Photos', 'images', '#d9622b'),
        core('videos', 'Videos', 'video', '#cf3b35'),
        core('documents', 'Documents', 'folder', '#c9861a'),
        core('topics', 'All Talks', 'comments', '#5d6775'),
      ]),
      section('Learn and Read', [
        core('courses_all', 'Courses', 'course', '#14678c'),
        core('courses_category', 'Course Categories', 'grid-large', '#14678c'),
        core('my_library', 'My Library', 'book-open', '#2f8f5b'),
        core('tutor_dashboard', 'Dashboard', 'book-open', '#2f8f5b'),
        core('course_certificates', 'Certificates', 'certificate', '#c9861a'),
        core('blog', 'News', 'newspaper', '#d9622b'),
        core('bookmarks', 'Bookmarks', 'bookmark', '#8a5bd0'),
      ]),
      section('You', [
        core('profile', 'Profile', 'user'),
        core('notifications', 'Notifications', 'bell'),
        core('gamipress_achievements', 'Badges', 'award', '#c9861a'),
        item(
          'core',
          'iap_products',
          { label: 'Memberships', icon: 'shopping-bag', color: '#2f8f5b' },
          { data: { iap_products: Object.values(products) } },
        ),
        core('settings', 'Settings', 'cog', '#5d6775'),
      ]),
      item(
        'core',
        'app_page',
        { label: 'Building Blocks', icon: 'box', uri: 'boat' },
        { item_id: pages.blocks, data: { id: pages.blocks } },
      ),
      item(
        'core',
        'app_page',
        { label: 'Who Does What', icon: 'tools', color: '#2f8f5b' },
        { item_id: pages.trades, data: { id: pages.trades } },
      ),
      item(
        'core',
        'app_page',
        { label: 'Members’ Corner', icon: 'lock', color: '#cf3b35' },
        { item_id: pages.corner, data: { id: pages.corner } },
      ),
      item(
        'page',
        'page',
        { label: 'About the Harbour', icon: 'info' },
        { item_id: pages.about, data: { id: pages.about, link: `${site.url}/about/` } },
      ),
      item(
        'custom',
        'custom',
        { label: 'Tide Tables', icon: 'external-link', uri: 'wave' },
        { data: { link: `${site.outsideUrl}/page/tides`, open_external: false } },
      ),
    ],
    headerbar: [item('core', 'notifications', { label: 'Notifications', icon: 'bell' }, { isTab: true })],
    'headerbar-action-items': {
      icons: { 'headerbar-action-create-post': { icon: icon({ label: 'New post', icon: 'pencil' }, true) } },
      order: 1,
    },
  };
}

/** Which plugin a screen needs; the menu leaves it out while that is off. */
const components: Record<string, string> = {
  groups: 'groups',
  messages: 'messages',
  forums: 'forums',
  topics: 'forums',
  photos: 'media',
  videos: 'video',
  documents: 'document',
  members: 'members',
  activity: 'activity',
  notifications: 'notifications',
};

/** Each course system has screens of its own; without a word here it is LearnDash. */
const learnDash = ['courses_all', 'courses_category', 'my_library', 'course_certificates'];
/**
 * An empty list and a missing entry differ: 'bare' shows no course screen at all, while a preset
 * that isn't named here gets the LearnDash ones.
 */
const courseScreens: Partial<Record<Preset, readonly string[]>> = {
  bare: [],
  tutor: ['courses_all', 'tutor_dashboard'],
  memberpress: ['courses_all', 'my_library'],
};
/**
 * The dashboard is named on its own because it isn't in the LearnDash list. Without this it would
 * pass as an ordinary screen and show up with each course system.
 */
const isCourseScreen = (object: string) => learnDash.includes(object) || object === 'tutor_dashboard';

/** The menu for one member, in the app's language: without what is switched off, with denied items marked. */
export function menuFor(ask: Ask, language: Language): MenuRecord {
  const { site, me } = ask;
  // This may be undefined at any step of the path; the filter then hides nothing for want of a
  // component.
  const active = site.settings._embedded?.fx_settings?.[0].platform?.['bp-active-components'];
  // Course screens go by the preset alone. With 'tutor', 'courses_all' and 'tutor_dashboard' stay
  // and 'my_library' goes. Other screens go by their component, so turning off 'forums' removes
  // both Discussions and All Talks. An object without a component, such as 'blog' or 'section',
  // stays; a section can therefore end up empty.
  const isOn = ({ object }: MenuItemRecord) => {
    if (isCourseScreen(object)) return (courseScreens[site.preset] ?? learnDash).includes(object);
    const component = components[object];
    return !component || !active || active.includes(component);
  };
  const shown = (item: MenuItemRecord): MenuItemRecord => {
    // Only items of type 'page' are resolved, and deeplink_data is left out if the link leads
    // nowhere.
    const target = item.type === 'page' ? resolveLink(ask, item.data?.link ?? '') : undefined;
    // A denied item stays in the menu. Its fx_access is written after the copied fields, so it
    // replaces the open access given when the item was made.
    const isDenied = item.item_id === pages.corner && !may(me, 'corner');
    return {
      ...item,
      label: say(language, item.label),
      ...(target && { deeplink_data: target }),
      ...(isDenied && { fx_access: { can_access: false, restrict_message: { source: 'default' } } }),
      ...(item.section && { section: list(item.section) }),
    };
  };
  // This and the function above call each other, so the items inside a section are filtered and
  // translated too. It can be declared second because neither is called before the last line.
  const list = (items: readonly MenuItemRecord[]) => items.filter(isOn).map(shown);
  const { tabbar, more, headerbar } = site.menu;
  // The header's action icons come over from the stored menu unchanged: they are neither filtered
  // nor translated.
  return { ...site.menu, tabbar: list(tabbar), more: list(more), headerbar: list(headerbar) };
}
