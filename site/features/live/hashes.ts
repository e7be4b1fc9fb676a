/** On the shared channels members and conversations are named by these, never by id. */
export const memberHash = (id: number): string => `m${id.toString(36)}`;
export const threadHash = (id: number): string => `t${id.toString(36)}`;

export const memberChannel = (id: number): string => `private-fx-user-${id}`;
export const threadChannel = (id: number | string): string => `private-fx-message-thread-${id}`;
export const globalChannel = 'private-fx-pro-global';
