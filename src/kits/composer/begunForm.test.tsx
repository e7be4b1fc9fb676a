/*
 * Checks what a begun form remembers after it closes, and which audience it starts with. The first
 * test opens the same form three times in a row, and each opening depends on how the one before it
 * ended. The second renders the hook alone with different holders.
 */
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, renderHook, screen } from '@testing-library/react';
import { Provider } from 'react-redux';

import { initLanguage, t } from '@/config/languages/i18n';
import { createSimpleStore } from '@/store/configureStore';
import { register as registerSite } from '@/store/site/register';
import { renderStack } from '@/testing/renderStack';

import { useBegunForm, useKeptForm } from './begunForm';

registerSite();

/**
 * The smallest form that uses both hooks. As it is neither sending nor done, any text but blanks
 * counts as begun.
 */
function Form() {
  const form = useBegunForm('album');
  useKeptForm(form, { isSending: false, isDone: false });
  return <input value={form.text} onChange={({ target }) => form.setText(target.value)} />;
}

test('a form that was closed under the member is there again; one that was given up is not', async () => {
  await initLanguage();
  // Each opening has a new store, so words that come back can't have come from there.
  const open = async () => {
    const view = renderStack(createSimpleStore({}), { Home: () => null, Form });
    const dispatch = (action: CommonActions.Action) => act(async () => view.container.dispatch(action));
    await dispatch(CommonActions.navigate('Form'));
    return { ...view, dispatch, input: screen.getByRole<HTMLInputElement>('textbox') };
  };
  const first = await open();
  fireEvent.change(first.input, { target: { value: 'Lanterns' } });
  // Unmounting asks nothing and gives nothing up, so the words are kept.
  first.unmount();

  const second = await open();
  expect(second.input.value).toBe('Lanterns');
  // Going back is held up by the question. Only the yes marks the form as given up, after which
  // nothing is kept.
  await second.dispatch(CommonActions.goBack());
  await act(async () => fireEvent.click(screen.getByText(t('common:yes'))));
  expect(second.container.getCurrentRoute()?.name).toBe('Home');
  second.unmount();

  expect((await open()).input.value).toBe('');
});

// Only the private album passes its audience on. A public one leaves the choice to the site, and
// group 7 decides by its members.
test.each([
  [{ privacy: 'onlyme' } as const, 'onlyme'],
  [{ privacy: 'public' } as const, undefined],
  [{ privacy: 'grouponly', group_id: 7 } as const, undefined],
  [undefined, undefined],
])('what goes into %j is for the same eyes', (holder, privacy) => {
  const { result } = renderHook(
    () =>
      useBegunForm(
        'photos',
        () => [],
        () => holder,
      ),
    { wrapper: ({ children }) => <Provider store={createSimpleStore({})}>{children}</Provider> },
  );
  expect([result.current.privacy, result.current.firstPrivacy?.value]).toEqual([privacy, privacy]);
});
