// Runs on the database's thread, and is started by `workerConnection.ts`.
import { expose, proxy } from 'comlink';
import { openConnection } from './keptConnection';

expose(async (name: string) => proxy(await openConnection(name)));
