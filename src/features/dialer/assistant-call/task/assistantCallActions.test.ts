/*
 * Exercises the task actions together with the recipient and readiness hooks on a test phone. A
 * test changes the draft through `actions`, then looks at the draft directly or waits until the
 * hooks show the result. The phones are started once for the whole file and reset after each test,
 * so a test has to set up its own number and brief.
 */
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';

const DENTIST = '+12025550127';

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

/**
 * Renders the hooks side by side in one component, with the suggestions limited to two. `actions`
 * is taken from the first render and goes on working, since methods such as `place` read the draft
 * from the store when called. `draft` is a getter too, and has to be called again after a change.
 */
async function openPages() {
  const { useAssistantCallActions } = await import('./assistantCallActions');
  const { useRecipient, useSuggestedPeople } = await import('./recipient');
  const { useCallReadiness } = await import('./taskState');
  const phone = await phones.open('maya', function usePages() {
    const recipient = useRecipient();
    return {
      actions: useAssistantCallActions(),
      people: useSuggestedPeople(2),
      recipient,
      readiness: useCallReadiness(recipient),
    };
  });
  return {
    phone,
    actions: phone.view.current.actions,
    draft: phone.workspace.drafts.store.get,
    // Matches part of the view and retries, because the hooks may catch up after an action has
    // returned.
    shows: (seen: object) => eventually(() => expect(phone.view.current).toMatchObject(seen)),
  };
}

// Elena has a name, so her first name is the caption. The other is known by a number alone, hence
// its last four digits to see and the whole number to hear.
test('people are suggested by first name or by the end of their number', async () => {
  const { phone } = await openPages();
  expect(phone.view.current.people).toMatchObject([
    { caption: 'Elena', spoken: 'Elena Moretti' },
    { caption: '••0158', spoken: '(202) 555-0158' },
  ]);
});

// Two spaces count as no brief. The reason stays null, because an empty field shows for itself,
// and `place` gives null. An emergency number is refused even with a brief.
test('a call is ready with a number and a brief, and never for an emergency', async () => {
  const { actions, shows } = await openPages();
  actions.setDestination('202 555 0127');
  actions.setBrief('  ');
  await shows({ recipient: { name: 'Harbor Dental' }, readiness: { ready: false, reason: null } });
  expect(await actions.place()).toBeNull();
  actions.setBrief('Book a check-up.');
  await shows({ readiness: { ready: true } });
  actions.setDestination('911');
  await shows({ readiness: { ready: false, reason: 'Use Vuvov for emergency calls.' } });
});

// The number is typed in its national form but ends up in the draft with its country code, so a
// British line doesn't read it as another number.
test('another line calls the same person, also from another country', async () => {
  const { actions, draft, phone, shows } = await openPages();
  const called = {
    recipient: { name: 'Harbor Dental', number: DENTIST },
    readiness: { ready: true },
  };
  actions.setDestination('202 555 0127');
  actions.setBrief('Book a check-up.');
  await shows(called);
  const { lines, selectedLineId } = phone.vizez;
  actions.chooseLine(lines.find(({ country }) => country === 'GB')!.id);
  await eventually(() => expect(phone.vizez.selectedLineId).not.toBe(selectedLineId));
  await shows(called);
  expect(draft()).toMatchObject({ brief: 'Book a check-up.', taskDestination: DENTIST });
});

// The brief's 1000 characters and the summary's 1003 already exceed 2000 without the words that
// join them. The objective must come out at exactly 2000, with the summary cut and not the brief.
test('a long summary is shared as far as the service takes it with the brief, which leaves the form', async () => {
  const { actions, draft, phone, shows } = await openPages();
  const brief = 'b'.repeat(1000);
  const summary = `${'s'.repeat(1000)}end`;
  actions.chooseNumber(DENTIST);
  actions.setBrief(brief);
  actions.setContext(summary);
  actions.setIncludeContext(true);
  await shows({ readiness: { ready: true } });
  expect(await actions.place()).toEqual({ assistant: true });
  expect(draft().brief).toBe('');
  const placed = () =>
    phone.workspace.vizez.calls.find(({ destination }) => destination === DENTIST);
  await eventually(() => expect(placed()?.objective).toHaveLength(2000));
});

// `chooseNumber` retargets the task and so keeps the brief. `setDestination` on the phone's own
// actions goes round the task, and the next `begin` takes it for a new one.
test('a brief follows a number changed on its page, and is dropped for one dialled elsewhere', async () => {
  const { actions, draft, phone } = await openPages();
  actions.setBrief('Book a check-up.');
  actions.chooseNumber(DENTIST);
  actions.begin();
  expect(draft().brief).toBe('Book a check-up.');
  phone.actions.setDestination('+12025550119');
  actions.begin();
  expect(draft().brief).toBe('');
});

// Opening the keypad empties the destination but not the task behind it. `begin` on an empty
// keypad restores number and brief, whereas a newly typed number starts without a brief.
test('the keypad, closed over a brief for somebody chosen, leads back to both', async () => {
  const { actions, draft, phone } = await openPages();
  const { openKeypad, typeOnKeypad } = phone.workspace.drafts;
  openKeypad();
  actions.begin();
  actions.chooseNumber(DENTIST);
  actions.setBrief('Book a check-up.');
  openKeypad();
  expect(draft().destination).toBe('');
  actions.begin();
  expect(draft()).toMatchObject({ destination: DENTIST, brief: 'Book a check-up.' });
  openKeypad();
  typeOnKeypad(() => '2025550119');
  actions.begin();
  expect(draft()).toMatchObject({ destination: '2025550119', brief: '' });
});

// `chooseMode` returns early for 'lead', so the mode stays null and capture stays off. 'notes'
// needs the transcript and switches capture back on.
test('notes turn the transcript on, and a mode that is not available is not chosen', async () => {
  const { actions, draft } = await openPages();
  actions.setRecordAudio(true);
  actions.setCapture(false);
  actions.chooseMode('lead');
  expect(draft()).toMatchObject({ assistantMode: null, capture: false, recordAudio: null });
  actions.chooseMode('notes');
  expect(draft()).toMatchObject({ assistantMode: 'notes', capture: true });
});

// The first call passes its own follow-up, which replaces the navigation. The second falls back to
// the Inbox, and its notice has to survive that navigation.
test('a finished task leads to Home, unless its host has somewhere else to go', async () => {
  const { actions, phone } = await openPages();
  const elsewhere = jest.fn();
  actions.finish({ assistant: false }, true, elsewhere);
  expect([elsewhere.mock.calls.length, phone.bridge.navigate.mock.calls]).toEqual([1, []]);
  actions.finish({ assistant: true });
  expect(phone.bridge.navigate).toHaveBeenCalledWith('Inbox');
  await eventually(() => expect(phone.workspace.notice).toMatch(/^Your assistant is calling/));
});
