import { StyleSheet, Text, View } from 'react-native';

import { getErrorMessage } from '@/common/errors';
import type { Translate } from '@/common/text';
import { useTheme } from '@/store/useTheme';

import { AppButton } from '../buttons/AppButton';
import { EmptyList } from '../loaders/EmptyList';
import { useReconnected } from '../sharedHooks/useReconnected';

interface Props {
  t: Translate;
  onRetry(): void;
  error?: unknown; // as the list keeps it; the site may say why
  isRow?: boolean; // below the rows, where the next page has failed
}

const icon = { fontIconName: 'cloud-exclamation', weight: 400 };

/** Says that nothing came, and asks again when told to. Whoever draws it minds the connection. */
export function FailureNotice({ t, onRetry, error, isRow }: Props) {
  const { global } = useTheme();
  const button = <AppButton global={global} isSecondary label={t('common:retry')} onPress={onRetry} />;
  if (isRow)
    return (
      <View role="alert" style={styles.row}>
        <Text style={[global.text, styles.text]}>{t('list:failedTitle')}</Text>
        {button}
      </View>
    );
  return (
    <View role="alert" style={styles.page}>
      <EmptyList
        global={global}
        emptyText={{ icon, title: t('list:failedTitle'), text: getErrorMessage(error, t) }}
        style={styles.notice}
      />
      {button}
    </View>
  );
}

/** The same, and asks by itself once the connection is back. */
export function ListFailure(props: Props) {
  useReconnected(props.onRetry);
  return <FailureNotice {...props} />;
}

const styles = StyleSheet.create({
  row: { alignItems: 'center', gap: 12, padding: 20 },
  text: { textAlign: 'center' },
  page: { alignItems: 'center', paddingBottom: 80 },
  notice: { marginBottom: 20 },
});
