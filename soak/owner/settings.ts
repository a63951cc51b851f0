/*
 * Puts a number on the caller block list, either through the app or through the tablet's
 * compare-and-set. Both end in an errand whose `verify` reads the list back through the tablet, so
 * each addition has to survive the changes made on the other device.
 */
import { SettingWriteFailure } from '@/data';
import type { CallerBlockList } from '@/domain';
import type { App } from '../world/app';
import type { Moment } from './moment';

const nuisance = (step: number) => `+1303555${1000 + step}`;

/**
 * Hands back the same numbers when this one is already listed, so applying it twice adds nothing.
 * That is why `blockHere` can do without `isSeen`.
 */
const adding = (number: string) => (list: CallerBlockList) => ({
  numbers: list.numbers.includes(number) ? list.numbers : [...list.numbers, number],
});

async function expectBlocked({ world, place }: Moment, number: string) {
  expect((await world.tablet.read(place)).callerBlockList?.numbers).toContain(number);
}

/** A save that failed is taken up by its own Retry, as long as there is one. */
export function blockHere(moment: Moment): void {
  const { world, errands, phone, place, step } = moment;
  const number = nuisance(step);
  let offered: { retry(): Promise<void>; in: App } | undefined;
  errands.begin(
    {
      name: `block ${number}`,
      place,
      async attempt({ vizez }) {
        const app = world.app();
        // A retry belongs to the app that offered it. After a restart the change is made anew.
        const retry = offered?.in === app ? offered.retry : undefined;
        offered = undefined;
        await (retry?.() ?? vizez.updateCallerBlockList(adding(number))).catch((failure) => {
          if (failure instanceof SettingWriteFailure) offered = { retry: failure.retry, in: app };
          throw failure;
        });
      },
      verify: () => expectBlocked(moment, number),
    },
    phone,
  );
}

/** The same document, changed on the second device. */
export async function blockElsewhere(moment: Moment): Promise<void> {
  const { world, errands, phone, place, step } = moment;
  const number = nuisance(step);
  const { callerBlockList: expected, settingRevisions } = await world.tablet.read(place);
  await world.tablet.post(place, '/v1/settings/caller-block-list/compare-and-set', {
    expectedRevision: settingRevisions?.callerBlockList,
    expected,
    replacement: adding(number)(expected!),
  });
  const name = `block ${number} on the tablet`;
  const verify = () => expectBlocked(moment, number);
  // The change has been posted by now, so the attempt has nothing to do and the errand only brings
  // `verify` along.
  errands.begin({ name, place, attempt: async () => {}, verify }, phone);
}
