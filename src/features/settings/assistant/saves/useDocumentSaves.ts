import { useMemo } from 'react';
import { requireSettingScope } from '@/data';
import { createTurns } from '@/domain';
import { useLatest } from '@/state';
import { type SettingSaveScope, useSettingSaveScope } from '@/workspace';

type Source<Document> = { stored: Document; save: (document: Document) => Promise<unknown> };

/** For a document without a revision, which is sent whole: each change builds on the one before. */
export function useDocumentSaves<Document>(stored: Document, save: Source<Document>['save']) {
  const scope = useSettingSaveScope();
  const latest = useLatest({ stored, save });
  return useMemo(() => createDocumentSaves(scope, latest), [scope, latest]);
}

function createDocumentSaves<Document>(
  scope: SettingSaveScope,
  source: { readonly current: Source<Document> },
) {
  const inTurn = createTurns();
  let last: { saved: Document; over: Document } | undefined;

  return (change: (document: Document) => Document): Promise<void> =>
    inTurn(async () => {
      // By now both the document and its save may be another account's.
      requireSettingScope(scope.takesSaves());
      const { stored, save } = source.current;
      const saved = change(last?.over === stored ? last.saved : stored);
      await save(saved);
      last = { saved, over: source.current.stored };
    });
}
