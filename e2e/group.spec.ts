import { join } from 'node:path';

import { members } from '../site/features/members/names';
import { expect, test } from '../site/testing/fixture';
import { post, signIn } from './member';

const [boatShed, gardens] = [100_002, 700_002];
const picture = join(__dirname, '..', 'src', 'assets', 'img', 'cover.png');

test('a new member joins a group, posts in it, looks around, and leaves', async ({ page }) => {
  await page.goto('/');
  await signIn(page, 'nia');
  await page.getByRole('tab', { name: 'Groups' }).click();
  await page.getByRole('button', { name: /^Harbour Life,/ }).click({ position: { x: 100, y: 10 } });

  await page.getByRole('button', { name: 'Join group' }).last().click();
  await expect(page.getByText('Public / Club • 17 members').last()).toBeVisible();

  await test.step('post', async () => {
    await page.getByRole('button', { name: 'Share what’s on your mind' }).last().click();
    await expect(page.frameLocator('iframe').last().locator('.ql-editor')).toBeFocused();
    await page.keyboard.type('Who sails on Sunday?');
    await page.getByPlaceholder('Title').fill('Sunday');
    await page.getByRole('button', { name: 'Post', exact: true }).click();
    await expect(post(page, 'Who sails on Sunday?')).toContainText('Harbour Life');
  });

  await test.step('members by role', async () => {
    await page.getByRole('button', { name: /^Members/ }).click();
    await expect(page.getByRole('heading', { name: 'ORGANIZER', exact: true })).toBeVisible();
    await page.getByPlaceholder('Search').last().fill('nia');
    await expect(page.getByRole('button', { name: /^Nia/ }).last()).toBeVisible();
    await expect(page.getByRole('heading', { name: 'ORGANIZER', exact: true })).toHaveCount(0);
    await page.getByText('Cancel', { exact: true }).last().click();
    await page.getByTestId('back_button').last().click();
  });

  await test.step('about', async () => {
    await page.getByRole('button', { name: 'About this group' }).click();
    await expect(page.getByText('Run by Tomás Rivera')).toBeVisible();
    await page.getByTestId('back_button').last().click();
  });

  await page.getByRole('button', { name: 'Member, Options' }).last().click();
  await page.getByText('Leave group', { exact: true }).click();
  await expect(page.getByRole('button', { name: 'Join group' }).last()).toBeVisible();
});

test('an organiser lets somebody into a private group, and saves its settings', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'ben');
  await page.getByRole('tab', { name: 'Groups' }).click();
  await page.getByRole('button', { name: /^Boat Shed,/ }).click({ position: { x: 100, y: 10 } });
  await page.getByRole('button', { name: /^Requests/ }).click();
  const first = page.getByRole('button', { name: /^Felix Ibsen/ });
  await expect(first).toBeVisible();
  await page.getByRole('button', { name: 'Options' }).first().click();
  await page.getByText('Let in', { exact: true }).click();
  await expect(first).toHaveCount(0);

  await page.getByTestId('back_button').last().click();
  await expect(page.getByRole('button', { name: /^Members,? ?9$/ }).last()).toBeVisible();
  await expect(page.getByRole('button', { name: /^Requests,? ?17$/ }).last()).toBeVisible();

  await test.step('an invitation is withdrawn', async () => {
    const invitation = { group_id: boatShed, user_id: [members.nia] };
    await site.control.as('ben').post('fenwix/v1/groups/invites/multiple', invitation);
    await page.getByRole('button', { name: 'Send Invites' }).last().click();
    await page.getByRole('button', { name: 'Pending invitations' }).click();
    const withdraw = page.getByRole('button', { name: /^Withdraw invitation: Nia/ });
    await withdraw.click();
    await expect(withdraw).toHaveCount(0);
    await page.getByTestId('back_button').last().click();
    await page.getByTestId('back_button').last().click();
  });

  await test.step('what somebody else saves while the page is open stays', async () => {
    await page.getByRole('button', { name: 'Manage', exact: true }).last().click();
    await page.getByRole('button', { name: 'Discussions', exact: true }).last().click();
    const hasForum = page.getByText('This group has a forum');
    await expect(hasForum).toBeVisible();
    const fields = { 'bbp-edit-group-forum': 1, bbp_group_forum_id: gardens };
    await site.control.as('admin').post(`fenwix/v1/groups/${boatShed}/settings`, { nav: 'forum', fields });
    await hasForum.click();
    await page.getByRole('button', { name: 'Save', exact: true }).last().click();
    await expect(page.getByText('Gardens')).toBeVisible();
    const match = { method: 'POST', path: 'fenwix/v1/groups/:id/settings', member: 'ben' };
    const [saved] = await site.control.log({ match });
    expect(saved?.body).toMatchObject({ fields: { bbp_group_forum_id: String(gardens) } });
    await page.getByTestId('back_button').last().click();
  });

  await test.step('a description that somebody else has changed isn’t replaced unasked', async () => {
    await page.getByRole('button', { name: 'Details', exact: true }).last().click();
    const description = page.getByPlaceholder('Enter description');
    await expect(description).not.toHaveValue('');
    await description.fill('We mend boats.');
    const fields = { 'group-desc': 'We build boats.' };
    await site.control
      .as('admin')
      .post(`fenwix/v1/groups/${boatShed}/settings`, { nav: 'edit-details', fields });
    await page.getByRole('button', { name: 'Save', exact: true }).last().click();
    await page.getByText('Put together').click();
    await expect(description).toHaveValue('We build boats.\nWe mend boats.');
    await page.getByRole('button', { name: 'Save', exact: true }).last().click();
    const match = { method: 'POST', path: 'fenwix/v1/groups/:id/settings', member: 'ben' };
    await expect.poll(() => site.control.log({ match })).toHaveLength(2);
    await page.getByTestId('back_button').last().click();
  });

  await test.step('who may post in a topic changes, and its new name stays', async () => {
    const admin = site.control.as('admin');
    const topic = { title: 'Ropes', permission_type: 'members', item_type: 'groups', item_id: boatShed };
    const { topic_id: id } = (await admin.post('fenwix/v1/fx-topics', topic)) as { topic_id: number };
    await page.getByRole('button', { name: 'Topics', exact: true }).last().click();
    await page.getByRole('button', { name: 'Options' }).last().click();
    await page.getByText('Edit topic').click();
    await expect(page.getByText('Ropes').last()).toBeVisible();
    await admin.patch(`fenwix/v1/fx-topics/${id}`, { ...topic, title: 'Rigging' });
    await page.getByRole('radio', { name: 'Organizers Only' }).click();
    await page.getByText('Save topic').click();
    await expect(page.getByText('Rigging')).toBeVisible();
  });
});

test('a member makes a group with a forum and a picture, renames it, and ends it', async ({ page, site }) => {
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  const title = (name: string) =>
    expect(page.getByRole('heading', { name, exact: true }).last()).toBeVisible();
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'Groups' }).click();

  await test.step('step by step', async () => {
    await press('Add');
    const match = { method: 'POST', path: 'fenwix/v1/groups' };
    await site.control.fault({ match, times: 1, delay: 4000 });
    await page.getByPlaceholder('Enter group name').fill('Sea');
    await press('Next');
    await page.getByPlaceholder('Enter group name').fill('Sea Shanties'); // while the site makes the group
    await title('Settings');
    await press('Privacy Options');
    await page.getByRole('radio', { name: /^Private/ }).click();
    await page.getByTestId('back_button').last().click();
    await page.getByText('No', { exact: true }).click(); // a choice isn’t dropped unasked
    await press('Save');
    await title('Settings');
    await press('Next');
    await title('Discussions');
    await page.getByText('This group has a forum').click();
    await press('Next');
    await title('Group photo');
    const chooser = page.waitForEvent('filechooser');
    await press('Choose a picture');
    await page.getByText('Choose from gallery').click();
    await (await chooser).setFiles(picture);
    await expect(page.getByRole('button', { name: 'Remove picture' })).toBeVisible();
    await press('Next');
    await title('Cover photo');
    await press('Next');
    await title('Invitations');
    await press('Next');
    await title('Sea Shanties');
    await expect(page.getByRole('button', { name: 'Discussions' }).last()).toBeVisible();
  });

  await test.step('rename', async () => {
    await press('Manage');
    await press('Details');
    const name = page.getByPlaceholder('Enter group name').last();
    await expect(name).toHaveValue('Sea Shanties');
    const match = { method: 'POST', path: 'fenwix/v1/groups/*/settings' };
    await site.control.fault({ match, times: 1, delay: 2000 });
    await name.fill('Loud');
    await press('Save');
    await name.press('End');
    await name.pressSequentially(' Shanties'); // while the first half is on its way
    const save = page.getByRole('button', { name: 'Save', exact: true }).last();
    await expect(save).not.toHaveAttribute('aria-busy', 'true');
    await expect(name).toHaveValue('Loud Shanties');
    const saved = page.waitForResponse(response => response.url().endsWith('/settings'));
    await save.click();
    await saved;
    await page.getByTestId('back_button').last().click();
  });

  await test.step('end', async () => {
    await press('Delete group');
    await page.getByText(/understand/i).click();
    await press('Delete group');
    await expect(page.getByRole('heading', { name: 'Groups', exact: true }).last()).toBeVisible();
    await expect(page.getByText(/Shanties/).filter({ visible: true })).toHaveCount(0);
  });
});

test('a private message goes to the members of a group whom the page shows', async ({ page, site }) => {
  await page.goto('/');
  await signIn(page, 'maya');
  await page.getByRole('tab', { name: 'Groups' }).click();
  await page.getByRole('button', { name: /^Harbour Life,/ }).click({ position: { x: 100, y: 10 } });
  await page
    .getByRole('button', { name: /^Send Messages/ })
    .last()
    .click();
  await page.getByRole('button', { name: 'Some members, each in private' }).click();
  await page.getByRole('checkbox', { name: 'Select All' }).click();
  for (const name of ['Ben Okafor', 'Tomás Rivera']) {
    await page.getByPlaceholder('Search').last().fill(name.slice(0, 3));
    await expect(page.getByRole('checkbox')).toHaveCount(1);
    await expect(page.getByRole('checkbox', { name })).toBeChecked();
  }
  await page.getByText('Next', { exact: true }).last().click();
  await page.frameLocator('iframe').last().locator('.ql-editor').click();
  await page.keyboard.type('Can you help on Sunday?');
  await page.getByRole('button', { name: 'Send' }).last().click();
  const [message] = await site.control.wait({ match: { path: 'fenwix/v1/messages/group' } });
  expect(message?.body).toMatchObject({ users_list: [members.tomas] });
});
