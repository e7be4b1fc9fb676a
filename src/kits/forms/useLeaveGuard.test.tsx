/*
 * Drives a small stack of screens to see what useLeaveGuard does with its question when the form
 * is saved or covered meanwhile. Going back from the unsaved form raises the dialog instead of
 * leaving. The tests then save or open another page, and look at the dialog and the current route.
 */
import { CommonActions, useNavigation } from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { useEffect, useState } from 'react';

import { createSimpleStore } from '@/store/configureStore';
import { renderStack } from '@/testing/renderStack';

import { useLeaveGuard } from './useLeaveGuard';

function Form({ closesItself }: { closesItself: boolean }) {
  const navigation = useNavigation();
  const [isSaved, setSaved] = useState(false);
  useLeaveGuard(!isSaved);
  // The guard's effect is set up above and runs first, but it goes back in a later timer and only
  // if the form still has the focus. This step back therefore comes before it.
  useEffect(() => {
    if (isSaved && closesItself) navigation.dispatch(CommonActions.goBack());
  }, [isSaved, closesItself, navigation]);
  return <button onClick={() => setSaved(true)}>Save</button>;
}

test.each([
  ['stays open', false],
  ['closes itself', true],
])('“Back” in the moment of saving leads one page back from a form that %s', async (_name, closesItself) => {
  const { container } = renderStack(createSimpleStore({}), {
    Home: () => null,
    Settings: () => null,
    Form: () => <Form closesItself={closesItself} />,
  });
  const dispatch = (action: CommonActions.Action) => act(async () => container.dispatch(action));
  await dispatch(CommonActions.navigate('Settings'));
  await dispatch(CommonActions.navigate('Form'));
  await dispatch(CommonActions.goBack());
  expect(screen.getByRole('alertdialog')).toBeTruthy();
  fireEvent.click(screen.getByText('Save'));
  // The guard goes on in a setTimeout after its dialog is taken back, so the checks wait for that
  // timer.
  await act(async () => new Promise(done => setTimeout(done, 20)));
  expect(screen.queryByRole('alertdialog')).toBeNull();
  // Settings is one step back; if form and guard both went back, the route would be Home.
  expect(container.getCurrentRoute()?.name).toBe('Settings');
});

test('a page that opens over the form takes its question away', async () => {
  const { container } = renderStack(createSimpleStore({}), {
    Home: () => null,
    Form: () => <Form closesItself={false} />,
    Linked: () => null,
  });
  const dispatch = (action: CommonActions.Action) => act(async () => container.dispatch(action));
  await dispatch(CommonActions.navigate('Form'));
  await dispatch(CommonActions.goBack());
  expect(screen.getByRole('alertdialog')).toBeTruthy();
  await dispatch(CommonActions.navigate('Linked'));
  expect(screen.queryByRole('alertdialog')).toBeNull();
  // The guard belongs to the form, so Linked closes without a question.
  await dispatch(CommonActions.goBack());
  expect(container.getCurrentRoute()?.name).toBe('Form');
});
