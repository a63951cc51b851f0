/**
 * The refusals of the domain: errors told apart by a fixed tag, whose fields are exactly those the
 * raiser gave. Define one as `class Refused extends taggedError('Refused')<{ message: string }> {}`.
 */
export function taggedError<Tag extends string>(tag: Tag): TaggedErrorClass<Tag> {
  class Tagged extends Error {
    readonly _tag = tag;
    constructor(fields: object) {
      super();
      this.name = tag;
      Object.assign(this, fields);
    }
  }
  return Tagged as unknown as TaggedErrorClass<Tag>;
}

type TaggedErrorClass<Tag extends string> = new <Fields extends object>(
  fields: Fields,
) => Error & { readonly _tag: Tag } & Readonly<Fields>;
