import { settle } from '../settlement';

/** Runs a task when asked, one run at a time. However often it is asked meanwhile, one more follows. */
export function createCoalescedTask(task: () => Promise<unknown>): () => void {
  let running = false;
  let askedAgain = false;

  async function run(): Promise<void> {
    running = true;
    do {
      askedAgain = false;
      await settle(task);
    } while (askedAgain);
    running = false;
  }

  return () => {
    if (running) askedAgain = true;
    else void run();
  };
}
