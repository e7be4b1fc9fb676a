import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import type { MemberViewModel } from '@/store/viewModels/members';
import { AppAvatar } from '@/ui/avatars/AppAvatar';
import { getProfileImageSource, usePictureSettings } from '@/ui/avatars/memberPictures';
import { RowLine } from '@/ui/lists/RowLine';

interface Props {
  member: Pick<MemberViewModel, 'fullname' | 'avatar_urls' | 'nicename'>;
  size?: number;
  hasNamesake?: boolean; // among the others here
  line?: ReactNode; // below the name
  children?: ReactNode; // at the end
}

export function PersonAvatar({
  member,
  size = 40,
}: {
  member: Pick<MemberViewModel, 'avatar_urls'>;
  size?: number;
}) {
  const pictures = usePictureSettings();
  // A string in place of the object with urls is swapped for an empty object, so no picture url of
  // the member is passed on.
  const urls = typeof member.avatar_urls === 'string' ? {} : member.avatar_urls;
  return <AppAvatar size={size} source={getProfileImageSource({ avatar_urls: urls }, pictures)} />;
}

/**
 * Used between the parts of the row and again in the inset of the line: with an avatar of 40 the
 * inset is 40 + 12 = 52.
 */
const gap = 12;

/** Names that several of them have. */
export function sharedNames(members: Iterable<{ fullname: string }>): ReadonlySet<string> {
  const seen = new Set<string>();
  const shared = new Set<string>();
  // A name goes into seen the first time and into shared from then on: Ann, Bo, Ann leaves Ann and
  // Bo in seen and only Ann in shared. Names must match exactly, including case.
  for (const { fullname } of members) (seen.has(fullname) ? shared : seen).add(fullname);
  return shared;
}

/** Somebody who may be invited, or is. */
export function PersonRow({ member, size = 40, hasNamesake, line, children }: Props) {
  const { global } = useTheme();
  return (
    <View style={styles.row}>
      <PersonAvatar member={member} size={size} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={global.itemName}>
          {member.fullname}
        </Text>
        {hasNamesake ? <Text style={global.itemMeta}>{`@${member.nicename}`}</Text> : null}
        {line}
      </View>
      {children}
      <RowLine inset={size + gap} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap,
    minHeight: 60,
    paddingHorizontal: GUTTER,
    paddingVertical: 8,
  },
  texts: { flex: 1, alignItems: 'flex-start', gap: 4 },
});
