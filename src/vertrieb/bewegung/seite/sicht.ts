/** Gives each element a class when it comes into view, and then leaves it alone. */
export function beiSicht(
  elemente: Iterable<Element>,
  klasse: string,
  threshold: number,
  unten = 0,
): void {
  const waechter = new IntersectionObserver(
    (stellen) => {
      for (const { isIntersecting, target } of stellen) {
        if (!isIntersecting) continue;
        target.classList.add(klasse);
        waechter.unobserve(target);
      }
    },
    { threshold, rootMargin: `0px 0px -${unten}%` },
  );
  for (const element of elemente) waechter.observe(element);
}
