import { connectionLost } from '@/api';

/** Why a text failed, once its owner has left it: there, "You're offline" wouldn't say what did. */
export const toldElsewhere = (error: unknown, message: string): string =>
  connectionLost(error) ? 'Message could not be sent.' : message;
