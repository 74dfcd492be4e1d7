/** Only for objects that are never changed in place. */
export function memoizeByObject<Subject extends object, Value>(
  work: (subject: Subject) => Value,
): (subject: Subject) => Value {
  const known = new WeakMap<Subject, Value>();
  return (subject) => {
    let value = known.get(subject);
    if (value === undefined) known.set(subject, (value = work(subject)));
    return value;
  };
}
