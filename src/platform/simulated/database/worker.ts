import { expose, proxy } from 'comlink';
import { openConnection } from './keptConnection';

expose(async (name: string) => proxy(await openConnection(name)));
