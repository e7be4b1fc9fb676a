/*
 * Carries out the commands by which a test steers the running site, from faults and settings to
 * clock and rows. makeCommands binds them to one Running and a restart function, and the function
 * it returns chooses by the command's "do" field. It takes the parts of the site from Running at
 * each call, so it follows if they are replaced there. What a case returns is the result for the
 * test.
 */
import type { Command, Results } from './control';
import { Refusal } from './manners';
import { overlay } from './overlay';
import type { Running } from './running';
import { applyPreset } from './site';
import type { Preset, Row, Table } from './types';
import { signUpdate } from './updates';

export type Restart = (preset?: Preset, size?: 'small' | 'large') => void;

/**
 * The fields decide what happens: without an id a row is added, with id and change it is changed,
 * and with an id alone it is only read. So { table: 'members', id: 7 } changes nothing.
 */
function changeRow({ site }: Running, { table, id, change }: Extract<Command, { do: 'row' }>): Row {
  const rows = site.db[table] as unknown as Table<Row> | undefined;
  if (!rows)
    throw new Refusal(
      400,
      'site_no_table',
      `No table "${table}". Known: ${Object.keys(site.db).join(', ')}.`,
    );
  if (id === undefined) return rows.add(change ?? {});
  return change ? rows.change(id, change) : rows.must(id);
}

function changeTokens({ site }: Running, what: Extract<Command, { do: 'tokens' }>): void {
  const { member, access, refresh, revoke } = what;
  // Comparing with undefined lets a lifetime of 0 through. Lifetimes hold for the whole site, even
  // when a member is named; the name only narrows whose sessions are revoked.
  if (access !== undefined) site.sessions.lifetimes.access = access;
  if (refresh !== undefined) site.sessions.lifetimes.refresh = refresh;
  if (!revoke) return;
  for (const row of site.db.members.all())
    if (member === undefined || row.login === member) site.sessions.endAll(row.id);
}

/** Carries out what a test asks of the site. */
export function makeCommands(running: Running, restart: Restart) {
  // Sockets carry a member's id, while tests use sign-in names. An id without a member is shown as
  // it is.
  const login = (id: string) => running.site.db.members.get(id)?.login ?? id;

  return function run(command: Command): unknown {
    const { site, faults, log, live, clock } = running;
    switch (command.do) {
      case 'fault': {
        // Takes off the command's own field, so that only the fault's fields are stored.
        const { do: _, ...fault } = command;
        return { id: faults.add(fault) } satisfies Results['fault'];
      }
      case 'clear':
        return faults.clear(command.id);
      case 'release':
        return faults.release(command.name);
      case 'unused':
        return faults.unused().map(({ match }) => match);
      case 'log':
        return log.read(command.match, command.after);
      case 'wait':
        return log.wait(command.match, command.after, command.count, command.timeout);
      case 'settings':
        // The preset goes first, so that settings and menu sent with it lie on top.
        if (command.preset) applyPreset(site, command.preset);
        overlay(site.settings, command.settings ?? {});
        overlay(site.menu, command.menu ?? {});
        return undefined;
      case 'maintenance':
        site.isInMaintenance = command.on;
        return undefined;
      case 'appUpdate':
        site.update = { version: command.version, record: signUpdate(command.styles) };
        return undefined;
      case 'live':
        return live.publish(command.channel, command.event, command.data);
      case 'sockets':
        return live.sockets().map(socket => ({ ...socket, member: login(socket.member) }));
      case 'drop':
        return live.drop(command.refuse);
      case 'tokens':
        return changeTokens(running, command);
      case 'clock':
        return clock.set(command);
      case 'row':
        return changeRow(running, command);
      case 'mail':
        // A copy, so mail sent later does not change a list already handed out.
        return [...site.mail];
      case 'reset':
        return restart(command.preset, command.size);
    }
  };
}

export type Run = ReturnType<typeof makeCommands>;
