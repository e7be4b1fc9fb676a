/*
 * Draws the notification preferences as a scrolling list of sections and hands edits back to the
 * form state it was given, keeping none itself. In the legacy layout a row is a switch that only
 * records an edit. Otherwise it offers a button for the entry's channels, which records edits
 * through `change` and saves when its sheet closes. Pulling down and retrying after a failure both
 * run the same `load`.
 */
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useReadingColumn } from '@/config/theme/windowSize';
import { useTheme } from '@/store/useTheme';
import { ListFailure } from '@/ui/lists/ListFailure';
import { ListSpinner } from '@/ui/lists/ListSpinner';
import { RefreshControlRefreshFromProps } from '@/ui/refresh';
import { SettingsList } from '@/ui/settingsList/SettingsList';

import { ChannelButton } from './ChannelButton';
import { LearnMore } from './LearnMore';
import { preferenceSections, type Section } from './preferenceSections';
import type { PreferencesFormState } from './usePreferencesForm';

interface Props {
  state: PreferencesFormState;
  isLegacy: boolean; // only emails, saved all at once
  hasPush: boolean;
  hasWeb: boolean;
}

/**
 * Legacy is decided first, so push and web don't matter there. After that, push with web gives the
 * text for all, push alone the one for the app, and the web text also serves when neither is
 * there.
 */
function introOf({ isLegacy, hasPush, hasWeb }: Omit<Props, 'state'>): string {
  if (isLegacy) return t('notificationPreferences:headerText_legacy');
  if (hasPush && hasWeb) return t('notificationPreferences:headerText_all');
  return t(
    hasPush ? 'notificationPreferences:headerText_email_app' : 'notificationPreferences:headerText_email_web',
  );
}

function SectionRows({ section, state, isLegacy }: { section: Section } & Pick<Props, 'state' | 'isLegacy'>) {
  const { global, colors } = useTheme();
  const { headline, entries } = section;
  // A headline with no entries after it still yields a section, and this keeps its empty box off
  // the screen. The return has to stay below `useTheme`, as hooks must run in the same order on
  // each render.
  if (entries.length === 0) return null;
  return (
    <View style={styles.section}>
      <SettingsList
        ListComponent={View}
        borderColor={colors.borderColor}
        backgroundColor={colors.bodyFrontBg}
        listStyle={styles.rows}
        colors={colors}
      >
        {headline ? (
          <SettingsList.Header
            headerText={headline.toUpperCase()}
            headerStyle={[global.sectionHeader, { color: colors.descTextColor }]}
          />
        ) : null}
        {entries.map(({ name = '', label = '', value, subfields }, at) => {
          // An edit that isn't saved yet wins over the form: with `value` "yes" and a pending "no"
          // the switch is off. With neither of them it is off too.
          const isOn = (state.fields[name] ?? value) === 'yes';
          return (
            <SettingsList.Item
              key={at}
              title={label}
              titleStyle={[global.settingsItemTitle, styles.title]}
              hasNavArrow={false}
              {...(isLegacy
                ? {
                    hasSwitch: true,
                    switchState: isOn,
                    // The new value is the opposite of what this render showed; the switch's own
                    // argument isn't used. Nothing is sent here, the edit only lands in
                    // `state.fields`.
                    switchOnValueChange: () => state.change(name, !isOn),
                  }
                : {
                    rightSideContent: subfields?.length ? (
                      <ChannelButton
                        title={label}
                        channels={subfields}
                        onChange={state.change}
                        onClose={state.save}
                      />
                    ) : null,
                  })}
            />
          );
        })}
      </SettingsList>
    </View>
  );
}

/** How news of each kind reaches the member. */
export function PreferencesForm(props: Props) {
  const { state, isLegacy, hasPush, hasWeb } = props;
  const { global } = useTheme();
  const readingColumn = useReadingColumn();
  // `form` stays null until a load has ended with data. Until then loading shows as the list's
  // spinner, afterwards as the refresh control, so the two don't appear together.
  const { form, isLoading, load } = state;
  return (
    <ScrollView
      contentContainerStyle={[readingColumn, styles.content]}
      refreshControl={
        <RefreshControlRefreshFromProps refreshing={isLoading && form !== null} onRefresh={load} />
      }
    >
      <Text style={global.textAlt}>{introOf(props)}</Text>
      {isLegacy ? null : (
        <LearnMore
          ways={['email', ...(hasWeb ? ['web' as const] : []), ...(hasPush ? ['app' as const] : [])]}
        />
      )}
      {form
        ? preferenceSections(form).map((section, at) => (
            <SectionRows key={at} section={section} state={state} isLegacy={isLegacy} />
          ))
        : null}
      {!form && isLoading ? <ListSpinner /> : null}
      {!form && state.hasFailed ? <ListFailure t={t} onRetry={load} /> : null}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { padding: GUTTER, paddingBottom: 60 },
  section: { marginTop: 22 },
  rows: { borderRadius: 10, overflow: 'hidden' },
  title: { flex: 1, paddingVertical: 8 },
});
