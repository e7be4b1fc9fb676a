import { StyleSheet, Text, View } from 'react-native';

import { getErrorCode, messageToShow, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import type { Translate } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import { useAuthModal } from '@/navigation/modalContext';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

import { AppButton } from '../buttons/AppButton';
import { EmptyList } from '../loaders/EmptyList';
import { useEndOf } from '../sharedHooks/useEndOf';
import { useReconnected } from '../sharedHooks/useReconnected';

interface Props {
  t: Translate;
  onRetry(): void;
  error?: unknown; // as the list keeps it; the site may say why
  isRow?: boolean; // below the rows, where the next page has failed
}

export const failureIcon = { fontIconName: 'cloud-exclamation', weight: 400 };

/** Some sites show nothing to guests, in no list of theirs. */
function SignIn({ t }: { t: Translate }) {
  const { global } = useTheme();
  const { showModal } = useAuthModal();
  return <AppButton global={global} label={t('login:login')} onPress={showModal} />;
}

/** Says that nothing came, and asks again when told to. Whoever draws it minds the connection. */
export function FailureNotice({ t, onRetry, error, isRow }: Props) {
  const { global } = useTheme();
  const isGuest = useAppSelector(state => state.auth?.isLoggedIn === false);
  useEndOf(isGuest, onRetry); // whoever has signed in sees more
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
        emptyText={{ icon: failureIcon, title: t('list:failedTitle'), text: messageToShow(error, t) }}
        style={styles.notice}
      />
      {isGuest && getErrorCode(error) !== NO_INTERNET_ERROR_CODE ? <SignIn t={t} /> : null}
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
  page: { alignItems: 'center', gap: 12, paddingHorizontal: GUTTER, paddingBottom: 80 },
  notice: { marginBottom: 8 },
});
