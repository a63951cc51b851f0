/*
 * Draws the same four fields once for each kind, so the kinds can be compared. Name and note are
 * page state shared by both groups, so typing in one group shows in the other.
 */
import { useState } from 'react';
import { FilledTextField, GlyphButton, OutlinedTextField } from '@/ui';
import { column } from '../column';
import { Example, KitPage } from '../KitPage';

/**
 * The key becomes the example's title and the value is the component drawn, so one more entry adds
 * a whole group.
 */
const kinds = { Outlined: OutlinedTextField, Filled: FilledTextField };

export default function Fields() {
  const [name, setName] = useState('The Okafors');
  const [note, setNote] = useState('');
  // Both name fields use this element, and a press on either empties both.
  const clear = <GlyphButton label="Clear name" glyph="cancel" onPress={() => setName('')} />;
  return (
    <KitPage title="Fields">
      {Object.entries(kinds).map(([kind, Field]) => (
        <Example key={kind} title={kind} style={column}>
          <Field label="Name" value={name} onChangeText={setName} trailing={clear} />
          <Field
            label="Note"
            placeholder="Only you see it"
            value={note}
            onChangeText={setNote}
            multiline
          />
          <Field
            label="Number or email"
            defaultValue="maya@"
            invalid
            supportingText="Check the address."
          />
          <Field aria-label="Line name" placeholder="A name only you see" />
        </Example>
      ))}
    </KitPage>
  );
}
