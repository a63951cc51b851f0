import type { Scene } from '../scene';

export const scenes: Scene[] = [{ name: 'welcome', person: null }];
