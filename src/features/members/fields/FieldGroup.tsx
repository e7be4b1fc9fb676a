/*
 * Shows one group of profile fields for reading, as a title above one or more cards of rows.
 * `cardsOf` decides which fields appear and how they are split; `FieldGroup` lays them out, and
 * `ProfileItem` draws a row with its name and value. Title, row and value each pass through
 * `HookComponent`, which is handed a custom component from the registry beside the default one.
 * Theme and link handling therefore travel down as props, for custom components to receive as
 * well.
 */
import { StyleSheet, Text, View } from 'react-native';

import { formatDate } from '@/common/dates';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { Linking } from '@/navigation/links/useLinking';
import type { ProfileFieldRecord, ProfileGroupRecord } from '@/records/profile';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { ProfileItemValue } from './ProfileItemValue';
import { viewRepeaterFields } from './repeatedEntries';

interface Surroundings extends Pick<Linking, 'attemptDeepLink'> {
  global: GlobalStyles;
  colors: ThemeColors;
}

interface ItemProps extends Surroundings {
  field: ProfileFieldRecord;
  /**
   * The last row of a card goes without the hairline that divides it from the next.
   */
  isLast: boolean;
}

function ProfileItem({ field, isLast, global, colors, attemptDeepLink }: ItemProps) {
  // Binds the formatter to the configured language here, so the value component needs no access to
  // the store.
  const formatDateFunc = formatDate(useAppSelector(state => state.config.language));
  return (
    <View
      style={[
        styles.item,
        !isLast && { borderBottomWidth: StyleSheet.hairlineWidth },
        { borderColor: colors.borderColor },
      ]}
    >
      <Text style={global.xProfileItemTitle}>{field.name}</Text>
      <HookComponent
        Custom={getExternalCodeSetup().profileScreenHooksApi.ProfileItemValue}
        Default={ProfileItemValue}
        type={field.type}
        data={field.data}
        options={field.options}
        global={global}
        attemptDeepLink={attemptDeepLink}
        formatDateFunc={formatDateFunc}
        ProfileItemValue={ProfileItemValue}
      />
    </View>
  );
}

const GroupFieldsTitle = ({
  group,
  styles: given,
}: {
  group: ProfileGroupRecord;
  styles: { text: object };
}) => (
  <Text role="heading" style={given.text}>
    {group.name}
  </Text>
);

/** Cards of fields: one, or one for each entry of a repeated group. Networks show as icons elsewhere. */
export function cardsOf(group: ProfileGroupRecord): ProfileFieldRecord[][] {
  // Repeated groups leave here, so the filter below doesn't touch them.
  if (group.repeater_enabled) return viewRepeaterFields(group);
  // A field without rendered content is left out with its label. Of three fields, one of them a
  // network and one empty, a single card with one row remains.
  const shown = (group.fields ?? []).filter(
    ({ type, data }) => type !== 'socialnetworks' && data?.value?.rendered,
  );
  // No card at all, rather than an empty one, lets `FieldGroup` see that there is nothing to show.
  return shown.length > 0 ? [shown] : [];
}

interface Props extends Pick<Linking, 'attemptDeepLink'> {
  group: ProfileGroupRecord;
  isFirst: boolean;
}

export function FieldGroup({ group, isFirst, attemptDeepLink }: Props) {
  const { global, colors } = useTheme();
  const hooks = getExternalCodeSetup().profileScreenHooksApi;
  const cards = cardsOf(group);
  // Without cards the title goes too. The return must stay below `useTheme`, as hooks have to run
  // on every render.
  if (cards.length === 0) return null;
  return (
    <View>
      <HookComponent
        Custom={hooks.GroupFieldsTitle}
        Default={GroupFieldsTitle}
        group={group}
        styles={{ text: [global.xProfileSectionText, styles.title, isFirst && styles.firstTitle] }}
      />
      <View style={styles.cards}>
        {cards.map((fields, card) => (
          <View key={card} style={[styles.card, { backgroundColor: colors.bodyFrontBg }]}>
            {fields.map((field, at) => (
              <HookComponent
                key={`${group.id}-${field.id}`}
                Custom={hooks.ProfileItem}
                Default={ProfileItem}
                field={field}
                isLast={at === fields.length - 1}
                global={global}
                colors={colors}
                attemptDeepLink={attemptDeepLink}
              />
            ))}
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * `firstTitle` follows `title` in the style array, so its margin of 0 replaces the 30 for the
 * first group.
 */
const styles = StyleSheet.create({
  title: { marginTop: 30, marginBottom: 10, marginHorizontal: 4 },
  firstTitle: { marginTop: 0 },
  cards: { gap: 20 },
  card: { borderRadius: 12, paddingHorizontal: 16 },
  item: { gap: 6, paddingVertical: 14 },
});
