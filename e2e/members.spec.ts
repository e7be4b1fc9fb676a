/*
 * Takes one member through the profile and the pages around it: editing fields, removing an entry,
 * inviting by email, searching by fields and losing a connection. What is saved early is used
 * later, as the search finds her by the choices made in the first step. The site's control holds
 * or refuses requests and acts as other devices and members, so the page has to deal with changes
 * it did not make. Most steps go on from the page the last one ended on; the final two reload
 * first.
 */
import { expect, test } from '../site/testing/fixture';
import { signIn } from './member';

test('a member edits the profile, is found by it, and invites a friend', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'More' }).click();
  // Goes by the text shown and not by role, so it serves tabs, rows and buttons alike. The last
  // visible match is taken, since the same word can stand on several pages at once.
  const press = (text: string) =>
    page.getByText(text, { exact: true }).filter({ visible: true }).last().click();

  await test.step('edit the fields', async () => {
    await page.getByText('Maya Lindqvist').first().click();
    await expect(page.getByRole('heading', { name: 'Maya Lindqvist' })).toBeVisible();
    await press('Profile');
    await press('Edit');
    await press('Profile details');
    const about = page.frameLocator('iframe').getByRole('textbox', { name: 'About me' });
    await expect(about).toBeVisible();
    await about.click();
    // The caret goes to the very start, so the greeting lands before the text that is there. Using
    // fill would replace that text, and the check further down expects both.
    await page.keyboard.press('Control+Home');
    await page.keyboard.type('Ahoy, all of you! '); // faster than the form hears of it
    await press('Contact');
    await page.getByRole('textbox', { name: 'Telephone' }).fill('+49 30 5550 0001');
    await press('Back');
    await expect(page.getByText('Leave without saving?')).toBeVisible();
    // Staying must keep both the greeting and the telephone number, which are saved only further
    // down.
    await press('No');
    await press('Around the harbour');
    await page.getByRole('checkbox', { name: 'Tea & cake' }).click();
    await page.getByRole('radio', { name: 'Evenings' }).click();
    const match = { method: 'POST', path: 'fenwix/v1/xprofile/update' };
    // Holds the first save until it is released by name, so that Back can be pressed while the
    // request is still under way.
    await site.control.fault({ match, hold: 'save', times: 1 });
    await press('Save');
    await press('Back');
    await expect(page.getByText('Leave without saving?')).toBeVisible(); // the telephone still waits
    await site.control.release({ name: 'save' });
    await expect(page.getByRole('checkbox', { name: 'Tea & cake' })).toHaveCount(0); // all is saved
    await press('Back');
    await expect(page.getByText(/^Ahoy, all of you! Gardener by trade/)).toBeVisible();
    await expect(page.getByText('Garden, Festival, Repair café, Tea & cake')).toBeVisible();
    await expect(page.getByText('+49 30 5550 0001')).toBeVisible();
  });

  await test.step('what another phone saves meanwhile stays, or the member is asked', async () => {
    await press('Edit');
    await press('Profile details');
    const about = page.frameLocator('iframe').getByRole('textbox', { name: 'About me' });
    await about.click();
    await page.keyboard.press('Control+Home');
    await page.keyboard.type('Hello! ');
    const ofDetails = { group_id: 2 };
    // Field 22 is the one being typed into, so both sides have changed it and the member has to be
    // asked. Field 24 is changed only by the other phone and should be taken over without a
    // question.
    const fields = [
      { ...ofDetails, field_id: 22, value: 'Sailor.' },
      { ...ofDetails, field_id: 24, value: 'their' },
    ];
    await site.control.as('maya').post('fenwix/v1/xprofile/update', { fields });
    await press('Save');
    await press('Go on with mine');
    // The member keeps her own words, yet the form now shows what the other phone chose for field
    // 24.
    await expect(page.getByRole('radio', { name: 'Prefer not to answer' })).toBeChecked();
    await press('Save');
    await expect(about).toHaveCount(0);
    const match = { method: 'POST', path: 'fenwix/v1/xprofile/update' };
    // The log also holds the saves of the first step and the one posted as maya, so the latest
    // entry is the one to look at.
    const sent = (await site.control.log({ match })).at(-1)?.body as { fields: object[] };
    // Just one field may go out. Sending field 24 along would write back a value that the member
    // never touched.
    expect(sent.fields).toEqual([expect.objectContaining({ field_id: '22' })]);
    await press('Back');
  });

  await test.step('take an entry away', async () => {
    await press('Edit');
    await press('Profile details');
    await press('What I have worked as');
    await press('Deckhand');
    await page.getByRole('textbox', { name: 'Where' }).fill('Night ferry');
    const match = { method: 'POST', path: 'fenwix/v1/xprofile/update' };
    // Only the first save is refused. The second press sends the same form again, so the entry
    // must have stayed filled in.
    await site.control.fault({ match, times: 1, answer: { status: 403, message: 'Not tonight.' } });
    await press('Save');
    await expect(page.getByText('Not tonight.')).toBeVisible();
    await press('Save');
    await expect(page.getByText('Saved', { exact: true })).toBeVisible();
    await press('Back');
    // Used twice, because the first DELETE is refused. It starts on the page with Edit and has to
    // end there, which is why it closes with Done.
    const remove = async () => {
      await press('Edit');
      await page.getByRole('button', { name: 'Delete: Deckhand' }).click();
      await press('Yes');
      await press('Done');
    };
    const removal = { method: 'DELETE', path: 'fenwix/v1/xprofile/repeater/*' };
    await site.control.fault({ match: removal, times: 1, answer: { status: 403, message: 'Not yet.' } });
    await remove();
    await expect(page.getByText('Not yet.')).toBeVisible();
    await remove(); // it is there again
    // The name has to be exact, as "Delete: Deckhand" contains the word as well.
    await expect(page.getByRole('button', { name: 'Deckhand', exact: true })).toHaveCount(0);
    await expect(page.getByRole('button', { name: 'Head gardener' })).toBeVisible();
    await press('Back');
    await press('Back');
    // Either button will do to get back to where Email Invites can be pressed; or() matches both
    // kinds and last() settles on one.
    await page
      .getByRole('button', { name: 'Back' })
      .or(page.getByRole('button', { name: /^Maya/ }))
      .last()
      .click();
  });

  await test.step('invite', async () => {
    await press('Email Invites');
    await press('Send invites');
    await page.getByPlaceholder('Enter name').fill('Jo');
    await page.getByPlaceholder('Enter email address').fill('jo@shore.example');
    await press('Next');
    await press('Send');
    await expect(page.getByText('Your invitation is on its way')).toBeVisible();
    await press('Email Invites');
    await press('Send invites');
    for (const [at, name] of ['Jo', 'Kim'].entries()) {
      if (at > 0) await press('Add another');
      await page.getByPlaceholder('Enter name').nth(at).fill(name);
      await page.getByPlaceholder('Enter email address').nth(at).fill(`${name.toLowerCase()}@shore.example`);
    }
    await press('Next');
    await press('Send');
    // Jo was invited a moment ago, so this address is turned down by name while the other one goes
    // through.
    await expect(page.getByText(/^jo@shore.example has been invited already/)).toBeVisible();
    await press('OK');
    await expect(page.getByText('Email Invites', { exact: true })).toBeVisible(); // Kim's has gone out
  });

  await test.step('search by fields', async () => {
    await page.reload();
    await page.getByRole('tab', { name: 'More' }).click();
    await press('Members');
    await page.getByRole('button', { name: 'Find members' }).click();
    await page.getByRole('checkbox', { name: 'Tea & cake' }).click();
    await page.getByRole('radio', { name: 'Evenings' }).click();
    await press('Apply');
    // Once Luis has gone, the filter is known to be applied. Maya stays because she ticked both
    // answers in the first step.
    await expect(page.getByRole('button', { name: /^Luis Engel/ })).toHaveCount(0);
    await expect(page.getByRole('button', { name: /^Maya Lindqvist/ })).toBeVisible();
  });

  await test.step('a connection that the other ends', async () => {
    await page.reload();
    await page.getByRole('tab', { name: 'More' }).click();
    await press('Members');
    await page.getByPlaceholder('Search').filter({ visible: true }).last().fill('Ben Okafor');
    const ben = page.getByRole('button', { name: /^Ben Okafor/ }).last();
    // Clicks near the top left of the row and not at its centre, where Playwright would click by
    // default.
    await ben.click({ position: { x: 100, y: 10 } });
    await expect(page.getByText('Connected', { exact: true }).last()).toBeVisible();
    await page.getByRole('button', { name: 'Back' }).filter({ visible: true }).last().click();
    // Ben ends it from his side, with 3 as the id of the member signed in here. The page isn't
    // told by the test, so opening him again has to show the new state.
    await site.control.as('ben').delete('fenwix/v1/friends', { friend_id: 3 });
    await ben.click({ position: { x: 100, y: 10 } });
    // Must be exact, since "Connected" contains "Connect" and would pass even if nothing had
    // changed.
    await expect(page.getByText('Connect', { exact: true }).last()).toBeVisible();
  });
});
