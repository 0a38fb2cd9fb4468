import type { EmitJoinOrLeave } from './createRoomClient';

/** Joins by "s-" and leaves by "us-" with the room's prefix, each with its list of keys. */
export const emitPrefixedLists: EmitJoinOrLeave = (emit, flags, prefix, { toJoin, toLeave }) => {
  if (flags.join) emit(`s-${prefix}`, toJoin);
  if (flags.leave) emit(`us-${prefix}`, toLeave);
};

export const emitOnePerKey: EmitJoinOrLeave = (emit, _flags, prefix, { toJoin, toLeave }) => {
  for (const key of toJoin) emit('s', prefix, [key]);
  for (const key of toLeave) emit('us', prefix, [key]);
};

/** For a room without keys. */
export const emitWholeRoom: EmitJoinOrLeave = (emit, flags, prefix) => emit(flags.join ? 's' : 'us', prefix);
