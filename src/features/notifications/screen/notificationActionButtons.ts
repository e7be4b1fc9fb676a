/*
 * Declares as data which buttons the sheet of one notification can hold, each group behind a
 * check, and lets filterActions pick from them. The link action is built per call because it needs
 * the caller's callback; the others are constants that work through the item's own functions.
 */
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { glyph } from '@/ui/icons/glyph';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import type { ActionConfig } from '@/ui/itemActions/ActionConfig';
import { filterActions } from '@/ui/itemActions/filterActions';

import { isChangeable, type NotificationViewModel } from './notificationViewModel';

type Config = ActionConfig<NotificationViewModel>;

const linkAction = (onLinkPress: () => void): Config => ({
  permissionField: 'link_url',
  flow: [
    {
      check: isChangeable,
      buttons: [
        {
          icon: glyph('external-link'),
          label: 'notifications:view',
          isNavigation: true,
          doFunction: () => onLinkPress(),
        },
      ],
    },
  ],
});

const mark = (icon: GlyphName, label: string) => ({
  icon: glyph(icon),
  label,
  // The direction is not passed: it was settled when the view model was made. Without a mark
  // function a press does nothing.
  doFunction: (item: NotificationViewModel) => item.mark?.(),
});

const markAction: Config = {
  flow: [
    { check: item => item.is_new === 1, buttons: [mark('eye', 'notifications:markread')] },
    {
      // Stricter than marking as read, which does not look at readonly.
      check: item => isChangeable(item) && item.is_new === 0,
      buttons: [mark('eye-slash', 'notifications:markunread')],
    },
  ],
};

const deleteAction: Config = {
  flow: [
    {
      check: ({ id }) => id,
      buttons: [
        {
          icon: glyph('trash'),
          label: 'notifications:delete',
          danger: true,
          doFunction: item => item.delete?.(),
        },
      ],
    },
  ],
};

/** What the sheet of a notification offers. */
export const notificationActionButtons = (
  notification: NotificationViewModel,
  onLinkPress: () => void,
): ActionButtonSpec<NotificationViewModel>[] =>
  filterActions([linkAction(onLinkPress), markAction, deleteAction], notification);
