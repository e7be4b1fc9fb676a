/*
 * Turns a group into the list of facts to be shown, with texts already translated. The number of
 * members is always among them; privacy and last activity appear only if the site's elements name
 * them. The order of the result is fixed here.
 */
import { formatDate } from '@/common/dates';
import type { TextKey } from '@/common/text';
import { i18n, t } from '@/config/languages/i18n';
import type { GroupViewModel } from '@/store/viewModels/groups';
import type { GlyphName } from '@/ui/icons/glyphs/names';

interface GroupFact {
  icon: GlyphName;
  title: string;
  description?: string;
}

/**
 * Looked up by the group's status. A status without an entry here is described as hidden.
 */
const privacies: Readonly<Record<string, [icon: GlyphName, title: TextKey, description: TextKey]>> = {
  public: ['lock-open', 'groups:pubicGroup', 'groups:publicDescription'],
  private: ['lock', 'groups:privateGroup', 'groups:privateDescription'],
};
const hidden = ['eye-slash', 'groups:hiddenGroup', 'groups:hiddenDescription'] as const;

/** What there is to know about a group, as far as the site wants it told. */
export function factsOf(group: GroupViewModel, elements: readonly string[]): GroupFact[] {
  const [icon, title, description] = privacies[group.status] ?? hidden;
  // Zero and one both take the singular description; the plural starts at two.
  const count = Number(group.membersCount);
  // Stays empty for a group without a last activity, and the fact is then left out even if the
  // site wants it.
  const time = group.lastActivity && formatDate(i18n.language)(group.lastActivity);
  return [
    ...(elements.includes('group-privacy') ? [{ icon, title: t(title), description: t(description) }] : []),
    {
      icon: 'users',
      title: t('groups:membersCount', { count }),
      description: t(count > 1 ? 'groups:totalMemberDescriptionPlural' : 'groups:totalMemberDescription'),
    },
    ...(elements.includes('group-activity') && time
      ? [{ icon: 'activity' as const, title: t('groups:lastActive', { time }) }]
      : []),
  ];
}
