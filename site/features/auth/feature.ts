/*
 * Handles the way into the site: signing in and out, renewing sessions, registering, activating,
 * resetting a password, viewing as another member, and coming in through a provider's account.
 * Successful ways in end in tokens, which begins a session and describes the member. A new account
 * carries a code until verify clears it, and login refuses it until then. What has to outlast a
 * request but isn't part of a member's row, such as reset keys and linked accounts, sits in weak
 * maps by site, so it vanishes with the site. The feature object at the end ties all this to its
 * routes and to one link.
 */
import type { SignupFieldRecord, TokenRecord } from '@/records/auth';
import type { UserRecord } from '@/records/members';

import { stamp } from '../../core/clock';
import { tutorKeys } from '../../core/keys';
import { chosen, forbid, number, page, refuse, text } from '../../core/manners';
import { languageOf } from '../../core/pages';
import type { Ask, Feature, Fields, Site } from '../../core/types';
import { say } from '../../core/words';
import { types } from '../members/present';
import type { MemberRow } from '../members/rows';
import { byLogin, isStaff } from '../members/rules';
import { adoptOrder } from '../purchases/rules';

const suspended = (): never =>
  refuse(
    403,
    'fxapp_rest_user_suspended',
    'Your account has been suspended. Please contact an administrator.',
  );

/** Such sites write their errors in HTML; the app must show clean text. */
const wrong = (code: string, message: string): never =>
  refuse(403, code, `<strong>Error:</strong> ${message}`);

/**
 * Starts a new session with each call, so it belongs at the end of a sign-in, after all checks.
 */
function tokens({ site }: Ask, member: MemberRow): TokenRecord {
  return {
    ...site.sessions.begin(member.id),
    user_id: member.id,
    user_email: member.email,
    user_nicename: member.login,
    user_display_name: member.name,
    tutor_lms_auth: tutorKeys,
  };
}

function login(ask: Ask): TokenRecord {
  const { site, body } = ask;
  const name = text(body.username);
  const member = byLogin(site, name);
  // The name comes from the request and goes into an HTML message, so the characters that could
  // form markup or an entity are taken out.
  if (!member)
    return wrong(
      'invalid_username',
      `The username &#8220;${name.replace(/[<>&"]/g, '')}&#8221; is not registered on this site.`,
    );
  // The password is checked before activation and suspension, so the state of an account is told
  // only to somebody who knows its password.
  if (member.password !== text(body.password))
    wrong('incorrect_password', `The password you entered for &#8220;${member.login}&#8221; is incorrect.`);
  // A code that is still set means that the address hasn't been confirmed; verify sets it to
  // undefined.
  if (member.code !== undefined)
    refuse(
      403,
      'fxapp_auth_require_activation',
      'Your account has not been activated. Check your email for the code.',
    );
  if (member.isSuspended) suspended();
  return tokens(ask, member);
}

function refresh({ site, body }: Ask) {
  const session = site.sessions.read(text(body.refresh_token), 'refresh');
  const member = session && site.db.members.get(session.member);
  // A suspended member can't renew, so a suspension takes hold at the next refresh even if the
  // sign-in was earlier.
  if (!session || !member || member.isSuspended)
    return refuse(401, 'invalid_auth_token', 'This sign-in is no longer valid.');
  // The old session is passed on, so the new tokens continue it and a later logout ends it as a
  // whole.
  return site.sessions.begin(member.id, session.session);
}

function logout({ site, body, session }: Ask) {
  // The session named by the refresh token comes first, and the one of the request itself is the
  // fallback. This way a member can still sign out when one of the two is no longer readable.
  const ended = site.sessions.read(text(body.refresh_token), 'refresh')?.session ?? session;
  if (!ended) refuse(401, 'rest_not_logged_in', 'You are not currently logged in.');
  site.sessions.end(ended);
  const device = site.db.devices.by('uuid', text(body.uuid))[0];
  // The device is forgotten only if the request knows its secret; an unknown device or wrong
  // secret doesn't stop the sign-out.
  if (device && device.secret === text(body.secret_key)) site.db.devices.remove(device.id);
  return { success: true, message: 'You have signed out.' };
}

/** Moderators see the site as somebody else until they restore it. */
function viewAs({ site, realMe, session, body }: Ask) {
  // Tests realMe, the moderator behind the session. While somebody is being viewed, a test of the
  // viewed member would refuse the restore.
  if (!isStaff(realMe)) forbid();
  if (body.action === 'restore') {
    // Deleting from the map returns false if there was nothing to delete, which is the case of a
    // session that isn't viewing anybody.
    if (!site.sessions.viewed.delete(session))
      refuse(400, 'rest_fxapp_not_switched', 'You are not viewing the site as another member.');
    return { success: true };
  }
  const { id, role } = site.db.members.must(body.switch_user_id);
  if (role === 'admin') forbid('Administrators can’t be viewed as.');
  // Kept by session, so other devices of the same moderator are unaffected. Switching again
  // replaces the member without a restore in between.
  site.sessions.viewed.set(session, id);
  return { success: true, user_id: id };
}

function user(row: MemberRow, ask: Ask): UserRecord {
  const { id, ...fields } = ask.site.show.member(row, ask);
  // The same fields are sent twice, at the top and inside platform_user, while is_admin stands at
  // the top only.
  return { id, ...fields, is_admin: row.role === 'admin', platform_user: { id, ...fields } };
}

function changeUser(ask: Ask): UserRecord {
  const { site, me, params, body } = ask;
  const row = site.db.members.must(params.id);
  // Members change only themselves; a missing sign-in has no id and fails the same comparison.
  if (row.id !== me?.id) forbid();
  const wish = number(body.wish_listed_courses ?? body.course_id);
  if (wish) {
    // The same request adds and removes. With wishes [4, 9], sending 9 leaves [4], because the
    // filtered list is shorter, and sending 5 gives [4, 9, 5].
    const others = row.wishes.filter(id => id !== wish);
    site.db.members.change(row.id, {
      wishes: others.length < row.wishes.length ? others : [...others, wish],
    });
  }
  return user(row, ask);
}

/**
 * Fields are required and open to all profile types unless more says otherwise. As more is spread
 * last, it can even replace the type, as the shed number does to become a textbox.
 */
const field = (
  id: string,
  type: string,
  label: string,
  more: Partial<SignupFieldRecord> = {},
): SignupFieldRecord => ({
  id,
  type,
  label,
  description: '',
  required: true,
  value: '',
  options: '',
  member_type: [],
  ...more,
});

const interests = ['Boats', 'Gardens', 'Singing', 'Languages'];
/**
 * Ids count from 1, and the value that comes back from the form is the name itself.
 */
const options = (names: readonly string[]) =>
  names.map((name, index) => ({ id: index + 1, name, value: name }));

/** One field of each kind. */
const signupForm = (now: Date): SignupFieldRecord[] => [
  field('signup_email', 'email', 'Email'),
  field('signup_email_confirm', 'email', 'Confirm Email'),
  field('signup_password', 'password', 'Password'),
  field('signup_password_confirm', 'password', 'Confirm Password'),
  field('field_1', 'textbox', 'First Name'),
  field('field_2', 'textbox', 'Last Name', { required: false }),
  field('field_3', 'textbox', 'Nickname', { description: 'Others mention you by this name.' }),
  field('field_4', 'membertypes', 'Profile Type', {
    options: Object.entries(types)
      .slice(0, 3)
      .map(([key, { name }], index) => ({ id: index + 1, key, name, value: key })),
  }),
  field('field_5', 'datebox', 'Birthday', {
    required: false,
    options: {
      year: Array.from({ length: 100 }, (_, age) => ({ name: String(now.getUTCFullYear() - age) })),
    },
  }),
  field('field_6', 'selectbox', 'How did you find us?', {
    required: false,
    options: options(['A neighbour', 'The lighthouse', 'By accident']),
  }),
  field('field_7', 'checkbox', 'What do you like?', { required: false, options: options(interests) }),
  field('field_8', 'radio', 'Do you have a boat?', {
    required: false,
    options: options(['Yes', 'No', 'It sank']),
  }),
  field('field_9', 'textarea', 'About you', { required: false }),
  field('field_10', 'number', 'House Number', { required: false }),
  field('field_11', 'url', 'Website', { required: false }),
  field('field_12', 'telephone', 'Phone', { required: false }),
  field('field_13', 'boatbuilder-code', 'Shed Number', {
    type: 'textbox',
    required: false,
    member_type: ['boatbuilder'],
  }),
];

/** What a provider doesn't tell of its members. */
const wantedOfProviders = ['field_3', 'signup_email'];
/** Sites at which somebody with a provider's account has yet to fill that in. */
const unfinished = new WeakSet<Site>();

/** Refused fields come with status 200, as the site has always done it. */
function signupErrors(ask: Ask, body: Fields, completes: boolean): Record<string, string> {
  const { site } = ask;
  const language = languageOf(ask);
  const errors: Record<string, string> = {};
  // Somebody who completes a provider's account is asked just for the two fields in
  // wantedOfProviders; everybody else gets the whole form.
  const asked = signupForm(site.now()).filter(({ id = '' }) => !completes || wantedOfProviders.includes(id));
  // Fields limited to a profile type are never demanded here, since the check doesn't look at the
  // type chosen. A list counts as an answer, as checkboxes send one.
  for (const { id = '', label, required, member_type: only } of asked)
    if (required && only?.length === 0 && text(body[id]).trim() === '' && !Array.isArray(body[id]))
      errors[id] = `${say(language, label ?? '')} ${say(language, 'is required.')}`;
  const email = text(body.signup_email);
  if (email && !/^\S+@\S+\.\S+$/.test(email)) errors.signup_email = 'Please enter a valid email address.';
  // Runs after the check of the form and replaces its message, so a field ends up with one error
  // at a time.
  if (byLogin(site, email)) errors.signup_email = 'Sorry, that email address is already used!';
  // The ??= keeps an earlier "is required" message and adds this one only if the field has none.
  // Somebody who completes an account isn't asked to repeat the address.
  if (!completes && email !== text(body.signup_email_confirm))
    errors.signup_email_confirm ??= 'The emails entered do not match.';
  if (text(body.signup_password) !== text(body.signup_password_confirm))
    errors.signup_password_confirm ??= 'The passwords entered do not match.';
  if (byLogin(site, text(body.field_3))) errors.field_3 = 'Sorry, that username already exists!';
  return errors;
}

/**
 * Gives six digits without a leading zero: a draw of 0.5 makes 100,000 + 450,000 = 550000. The
 * label holds the number of mails sent so far, so the next code comes from another generator once
 * a mail has gone out.
 */
const code = (site: Site) =>
  String(100_000 + Math.floor(site.random(`code ${site.mail.length}`)() * 900_000));

/**
 * Makes a login that can be mentioned: lower case, with everything but ASCII letters, digits,
 * underscores, dots and hyphens dropped. "Old Captain" becomes oldcaptain.
 */
const toLogin = (name: string) => name.toLowerCase().replace(/[^\w.-]+/g, '');

type NewMember = Pick<MemberRow, 'login' | 'password' | 'email' | 'name' | 'types' | 'code'>;

/**
 * The starting values of a new member. Since known is spread last, what the caller passes wins
 * over them.
 */
const addMember = (site: Site, known: NewMember): MemberRow =>
  site.db.members.add({
    role: 'member',
    without: ['schedule'],
    picture: '',
    cover: '',
    joined: stamp(site.now()),
    seenAt: 0,
    following: [],
    wishes: [],
    points: 0,
    badges: 0,
    ...known,
  });

function signup(ask: Ask, isTrial = false) {
  const { site, body } = ask;
  // Both signs are needed: a provider's sign-in was left incomplete on this site, and the form
  // came without a password. An ordinary registration in the meantime sends one and so takes the
  // normal path.
  const completes = unfinished.has(site) && body.signup_password === undefined;
  const errors = signupErrors(ask, body, completes);
  if (Object.keys(errors).length > 0)
    return { code: 'bp_rest_register_errors', message: errors, data: { status: 200 } };
  // A trial run stops here, after the same checks as the real one but before anything is stored or
  // mailed.
  if (isTrial) return { success: true };
  const email = text(body.signup_email).toLowerCase();
  const type = text(body.field_4);
  // A profile type that isn't known is dropped and not refused. Whoever completes a provider's
  // account gets no code, so login won't ask for an activation that was never mailed.
  const member = addMember(site, {
    login: toLogin(text(body.field_3)),
    password: text(body.signup_password),
    email,
    name: `${text(body.field_1)} ${text(body.field_2)}`.trim(),
    types: type in types ? [type] : [],
    code: completes ? undefined : code(site),
  });
  adoptOrder(site, body.iap_order_id, member);
  if (completes) {
    // Cleared once the profile is complete, so the next registration is treated as an ordinary one
    // again.
    unfinished.delete(site);
    return { token: tokens(ask, member), login_type: 'register' };
  }
  site.mail.push({
    to: email,
    subject: 'Activate your account',
    code: member.code,
    link: `${site.url}/activate/${member.code}/`,
  });
  return { success: true, data: { user_email: email }, message: 'Check your email for the code.' };
}

function verify(ask: Ask): TokenRecord {
  const { site, body } = ask;
  const member = byLogin(site, text(body.email) || text(body.username));
  // One answer for an unknown member, an account that is already active and a wrong code. Spaces
  // around a pasted code do no harm.
  if (!member?.code || member.code !== text(body.code).trim())
    return refuse(400, 'invalid_code', 'This code is not valid.');
  // From now on login lets the member in, and the same code can't be used twice.
  site.db.members.change(member.id, { code: undefined });
  return tokens(ask, member);
}

const resetKeys = new WeakMap<Site, Map<string, number>>();

function forgot({ site, body }: Ask) {
  const member = byLogin(site, text(body.user_login));
  if (!member)
    return refuse(400, 'invalid_email', 'There is no account with that username or email address.');
  const keys = resetKeys.get(site) ?? new Map<string, number>();
  const key = `reset-${code(site)}`;
  // Keys are added to those already there, so a second request doesn't spoil the link from the
  // first mail.
  resetKeys.set(site, keys.set(key, member.id));
  const link = `${site.url}/reset-password?key=${key}&login=${member.login}`;
  site.mail.push({ to: member.email, subject: 'Reset your password', link });
  return { success: true, message: 'Check your email for the link.' };
}

function reset({ site, body }: Ask) {
  const keys = resetKeys.get(site);
  const id = keys?.get(text(body.key));
  const member = id === undefined ? undefined : site.db.members.get(id);
  // Key and login must belong together; an unknown key, a used one and a foreign login all get the
  // same answer.
  if (!member || member.login !== text(body.login))
    return refuse(
      400,
      'invalid_password_reset_key',
      'This link is no longer valid. Please ask for a new one.',
    );
  const password = text(body.password);
  // Comes before the key is deleted, so after a typing error the same link still works.
  if (password === '' || password !== text(body.confirm_password))
    refuse(400, 'password_mismatch', 'The passwords do not match.');
  keys?.delete(text(body.key));
  site.db.members.change(member.id, { password });
  // Ends the member's sessions on all devices, so whoever was signed in with the old password has
  // to sign in again.
  site.sessions.endAll(member.id);
  return { success: true, message: 'Your password has been changed.' };
}

/** In the browser a provider's token is the address of the account; phones' real ones all mean Maya. */
const whoOf = (result: Fields) =>
  [result.email, result.access_token, result.token, result.authorizationCode]
    .map(text)
    .find(value => value.includes('@')) ?? 'maya@harbour.example';

/** Members by the account elsewhere that they have linked with their own. */
const linked = new WeakMap<Site, Map<string, number>>();

/** Sites that lead with such accounts ask by code for what is missing, one thing at a time. */
function join({ site }: Ask, account: string, result: Fields): MemberRow {
  const email = text(result.email).trim().toLowerCase();
  const name = [result.first_name, result.last_name].map(part => text(part).trim());
  if (!/^\S+@\S+$/.test(email)) refuse(400, 'no_email', 'Please enter your email address.');
  const owner = byLogin(site, email);
  // The address is taken and no password came along, so the app is told to ask for one. When it
  // repeats the request with link_password, the next check compares it.
  if (owner && result.link_password === undefined)
    refuse(
      409,
      'user_already_exists_link_required',
      `There is already an account for ${email}. Please sign in with its password.`,
    );
  if (owner && owner.password !== text(result.link_password))
    wrong('incorrect_password', `The password you entered for &#8220;${owner.login}&#8221; is incorrect.`);
  // This includes works on the list of two names, not on a string, so it is true if either the
  // first or the last name is blank. Owners of an existing account already have a name and skip
  // this.
  if (!owner && name.includes(''))
    refuse(400, 'full_name_required', 'Please enter your first and last name.');
  // A member added this way has no code and so needs no activation.
  const member =
    owner ?? addMember(site, { login: toLogin(email), password: '', email, name: name.join(' '), types: [] });
  // Remembers the provider's account by member id, so the next sign-in finds the member even if
  // the address given here differs from the account.
  linked.set(site, (linked.get(site) ?? new Map<string, number>()).set(account, member.id));
  return member;
}

/** The provider's result says who comes; the account "new@…" isn't known here yet. */
function social(ask: Ask) {
  const { site, body, query } = ask;
  const sent = text(body.access_token) || text(query.access_token);
  // A result that isn't a JSON object is treated as empty, and whoOf then falls back to its
  // default address.
  const result = (sent.startsWith('{') ? JSON.parse(sent) : {}) as Fields;
  // A token without isSocial marks the sites that ask step by step. For them the account is read
  // from the token alone, because the email in the result is what the person typed and may belong
  // to another account.
  const leads = !result.isSocial && result.token !== undefined;
  const email = whoOf(leads ? { token: result.token } : result);
  // Looks for a member with that address first and then for one who has linked the account. The 0
  // stands for an account without a link.
  const known = byLogin(site, email) ?? site.db.members.get(linked.get(site)?.get(email) ?? 0);
  const member = known ?? (leads ? join(ask, email, result) : undefined);
  if (member?.isSuspended) suspended();
  if (member) return { token: tokens(ask, member) };
  // Nobody fits, so the site is marked and the form for the missing fields is returned. The signup
  // that follows without a password then counts as completing this account.
  unfinished.add(site);
  return {
    response: 'error',
    message: 'Please complete your profile.',
    required_field: signupForm(site.now()).filter(({ id = '' }) => wantedOfProviders.includes(id)),
    prefill_fields: { signup_email: email.startsWith('new@') ? '' : email },
  };
}

export const feature: Feature = {
  name: 'auth',
  firstIds: {},
  after: ['members'],
  // The two signup routes share one function: the one ending in verify passes true and only checks
  // the form. Both are wrapped, so isTrial is set here and not by whatever else a router might
  // pass.
  routes(on) {
    const path = 'fenwix-app';
    on.post(`${path}/auth/v2/jwt/login`, 'anyone', login);
    on.post(`${path}/auth/v2/jwt/access-token`, 'anyone', refresh);
    on.post(`${path}/auth/v2/jwt/logout`, 'anyone', logout);
    on.post(`${path}/auth/v1/jwt/switch`, 'member', viewAs);
    on.get(`${path}/v1/signup/form`, 'anyone', ask =>
      signupForm(ask.site.now()).map(each => ({ ...each, label: say(languageOf(ask), each.label ?? '') })),
    );
    on.post(`${path}/v1/signup`, 'anyone', ask => signup(ask));
    on.post(`${path}/v1/signup/verify`, 'anyone', ask => signup(ask, true));
    on.post(`${path}/auth/v2/verify`, 'anyone', verify);
    on.post(`${path}/auth/v1/forgot`, 'anyone', forgot);
    on.post(`${path}/auth/v1/reset-password`, 'anyone', reset);
    on.post('fx-social-login/v1/:service/get_user', 'anyone', social);
    on.get('wp/v2/users', 'anyone', ask =>
      page(ask, chosen(ask, ask.site.db.members.all()), row => user(row, ask)),
    );
    on.get('wp/v2/users/:id', 'anyone', ask => {
      const { site, me, params } = ask;
      // The id "me" stands for the member who asks; other values are looked up as they are.
      return user(site.db.members.must(params.id === 'me' ? me?.id : params.id), ask);
    });
    on.post('wp/v2/users/:id', 'member', changeUser);
  },
  // Counterpart of the link that forgot mails: it reads the same key and login from the address,
  // and reset needs both of them back.
  links(on) {
    on('/reset-password', {
      resolve: ({ query }) => ({
        url: '',
        action: 'open_reset_password',
        namespace: 'core',
        key: text(query.key),
        login: text(query.login),
      }),
    });
  },
};
