import * as v from 'valibot';
import { isRecord } from '@/core/is-record';

type CamelCase<Name extends string> = Name extends `${infer Head}_${infer Tail}`
  ? `${Head}${Capitalize<CamelCase<Tail>>}`
  : Name;

type Flat<T> = { [Name in keyof T]: T[Name] } & {};

type CamelCased<Members> = Flat<
  {
    [Name in keyof Members as undefined extends Members[Name] ? never : CamelCase<Name & string>]: Members[Name];
  } & {
    [Name in keyof Members as undefined extends Members[Name] ? CamelCase<Name & string> : never]?: Members[Name];
  }
>;

// An answer can hold thousands of records with the same few names.
const knownNames = new Map<string, string>();

function camelCase(name: string): string {
  const known = knownNames.get(name);
  if (known !== undefined) return known;
  const renamed = name.replace(/_([a-z0-9])/g, (_match, letter: string) => letter.toUpperCase());
  knownNames.set(name, renamed);
  return renamed;
}

function camelCased<Members extends object>(members: Members): CamelCased<Members> {
  const renamed: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(members)) {
    if (value !== undefined) renamed[camelCase(name)] = value;
  }
  return renamed as CamelCased<Members>;
}

/**
 * A record of the gateway: checked under its snake_case names, given out under camelCase ones. What the gateway
 * didn't send is missing in the record too, and members that aren't listed are dropped.
 */
export function wireRecord<const Entries extends v.ObjectEntries>(entries: Entries) {
  return v.pipe(v.object(entries), v.transform(camelCased));
}

/** The same record as the device keeps it: given out before, so its members come under their camelCase names. */
export function keptRecord<const Entries extends v.ObjectEntries>(entries: Entries) {
  const asSent = (kept: Record<string, unknown>) =>
    Object.fromEntries(Object.keys(entries).map((name) => [name, kept[camelCase(name)]]));
  return v.pipe(v.custom<Record<string, unknown>>(isRecord), v.transform(asSent), wireRecord(entries));
}

/** For records that are read in either way. */
export type RecordSchema = <const Entries extends v.ObjectEntries>(
  entries: Entries,
) => v.GenericSchema<unknown, v.InferOutput<ReturnType<typeof wireRecord<Entries>>>>;

type Schema = v.GenericSchema<unknown, unknown>;

/** An answer that is read for one member, given out alone. */
export const onlyMember = <const S extends Schema>(
  name: string,
  schema: S,
): v.GenericSchema<unknown, v.InferOutput<S>> =>
  v.pipe(
    v.object({ [name]: schema }),
    v.transform((answer) => answer[name]),
  );

/** May be missing, and then stays missing; null fails. */
export const maybeAbsent = <const S extends Schema>(schema: S) => v.optional(schema);

/** May be missing, and then reads as `value`; null fails. */
export const absentAs = <const S extends Schema, const Value extends v.InferInput<S>>(schema: S, value: Value) =>
  v.optional(schema, value as never);

/** May be missing or null, and then reads as null. A member that must be there, null or not, is `v.nullable`. */
export const orNull = <const S extends Schema>(schema: S) => v.nullish(schema, null);

/** May be missing or null, and then reads as `value`. */
export const absentOrNullAs = <const S extends Schema, Value extends v.InferOutput<S> | null | undefined>(
  schema: S,
  value: Value,
) =>
  v.pipe(
    v.nullish(schema, null),
    v.transform((read) => (read ?? value) as v.InferOutput<S> | Extract<Value, null | undefined>),
  );

/** A whole answer that may come without a body. Every other answer fails without one. */
export const orNothing = <const S extends Schema>(schema: S) => v.optional(schema);

const ABSENT = Symbol('absent');

/** Missing or wrong in any way, the member reads as `value` and costs nothing else. */
export const brokenAs = <const S extends Schema, const Value>(schema: S, value: Value) =>
  v.pipe(
    v.optional(v.unknown(), ABSENT),
    v.transform((raw): v.InferOutput<S> | Value => {
      if (raw === ABSENT) return value;
      const read = v.safeParse(schema, raw);
      return read.success ? read.output : value;
    }),
  );

export const wholeNumber = (min = Number.NEGATIVE_INFINITY, max = Number.POSITIVE_INFINITY) =>
  v.pipe(v.number(), v.integer(), v.minValue(min), v.maxValue(max));

export const count = wholeNumber(0);
export const amount = v.pipe(v.number(), v.minValue(0));
/** Scores, shares and pass marks that run from 0 to 1. */
export const ratio = v.pipe(v.number(), v.minValue(0), v.maxValue(1));
export const filledText = v.pipe(v.string(), v.minLength(1));
export const textOrNull = orNull(v.string());
export const numberOrNull = orNull(v.number());

/**
 * A record keyed by free text, such as words. The usual record schema drops "constructor"; this one keeps it, and
 * its output has no inherited members to find by mistake.
 */
export function textMap<const S extends Schema>(schema: S) {
  return v.pipe(
    v.custom<Record<string, unknown>>(isRecord),
    v.rawTransform(({ dataset, addIssue, NEVER }): Record<string, v.InferOutput<S>> => {
      const output: Record<string, v.InferOutput<S>> = Object.create(null);
      for (const [key, raw] of Object.entries(dataset.value)) {
        const read = v.safeParse(schema, raw);
        if (!read.success) {
          addIssue({ message: `${key}: ${read.issues[0].message}` });
          return NEVER;
        }
        output[key] = read.output;
      }
      return output;
    }),
  );
}
