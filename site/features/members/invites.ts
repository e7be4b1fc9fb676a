/*
 * Lets members invite people by mail, list their invites and take open ones back. An invite is a
 * row kept under its sender, and sending one also puts a mail into the site's outbox. Reading,
 * sending and revoking all work on the asker's own rows, and the rows leave in one common record
 * shape. A few invites are seeded so that both states, joined and still open, exist from the
 * start.
 */
import type { EmailInviteAnswerRecord, EmailInviteRecord } from '@/records/members';

import { stamp } from '../../core/clock';
import { forbid, list, sorted, text } from '../../core/manners';
import type { Ask, Fields, Routes, Site } from '../../core/types';
import { members } from './names';
import { types } from './present';
import type { EmailInviteRow } from './rows';

/**
 * The two flags are opposites: an invite can be revoked exactly as long as nobody has joined
 * through it. The delete route enforces the same rule.
 */
const invitation = ({ id, name, email, date, hasJoined }: EmailInviteRow): EmailInviteRecord => ({
  id,
  name,
  email,
  date,
  'invitee-status': hasJoined ? 1 : 0,
  'revoke-invite': hasJoined ? 0 : 1,
});

const own = ({ site, me }: Ask) => site.db.emailInvites.by('from', me?.id ?? 0);

function invite(ask: Ask): EmailInviteAnswerRecord {
  const { site, me, body } = ask;
  // Compares addresses exactly, capitals included, with all members and with the asker's own
  // invites. An invite sent by another member does not count.
  const isKnown = (email: string) =>
    site.db.members.all().some(row => row.email === email) || own(ask).some(row => row.email === email);
  const people = (list(body.fields) as Fields[]).map(({ email_id: email, name }) => ({
    email: text(email).trim(),
    name: text(name),
  }));
  if (people.length === 0) return { failed: 'Please enter a name and an email address.' };
  const [known, strangers] = [
    people.filter(one => isKnown(one.email)),
    people.filter(one => !isKnown(one.email)),
  ];
  // Each stranger gets a mail and a row, in the order of the form.
  const rows = strangers.map(({ email, name }) => {
    site.mail.push({
      to: email,
      subject: text(body.email_subject) || 'An invitation from the harbour',
      link: `${site.url}/register/`,
    });
    return site.db.emailInvites.add({
      from: me?.id ?? 0,
      name,
      email,
      date: stamp(site.now()),
      hasJoined: false,
    });
  });
  // A mixed request succeeds in part: with one known address and two new ones, exists names the
  // first and data holds the two new invites.
  return {
    ...(known.length > 0 && {
      exists: `${known.map(({ email }) => email).join(', ')} has been invited already or is a member.`,
    }),
    data: rows.map(invitation),
  };
}

export function inviteRoutes(on: Routes): void {
  const path = 'fenwix/v1/invites';
  on.get(path, 'member', ask => sorted(own(ask), ({ date }) => date, 'desc').map(invitation));
  on.post(path, 'member', invite);
  on.delete(`${path}/:id`, 'member', ({ site, me, params }) => {
    const row = site.db.emailInvites.must(params.id);
    // Somebody else's invite and one already used are both refused, before anything is removed.
    if (row.from !== me?.id || row.hasJoined) forbid();
    site.db.emailInvites.remove(row.id);
    return { deleted: true, previous: invitation(row) };
  });
  on.get(`${path}/profile-type`, 'member', () =>
    Object.entries(types).map(([value, { name: label }]) => ({ value, label })),
  );
}

export function seedInvites(site: Site): void {
  // The days count back from the site's clock, so the first invite is always 20 days old at
  // seeding.
  for (const [name, email, days, hasJoined] of [
    ['Nia Okoro', 'nia@harbour.example', 20, true],
    ['Uncle Bo', 'bo@farshore.example', 6, false],
    ['Marta from the market', 'marta@market.example', 1, false],
  ] as const)
    site.db.emailInvites.add({
      from: members.maya,
      name,
      email,
      date: stamp(site.ago(`${days}d`)),
      hasJoined,
    });
}
