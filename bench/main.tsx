// The least that a React page can do: what `npm run bench` compares the client with.
import { StrictMode, useEffect } from "react";
import { createRoot } from "react-dom/client";

function EmptyPage() {
  // Once it is painted, as in the client.
  useEffect(() => {
    requestAnimationFrame(() => setTimeout(() => performance.mark("usable")));
  }, []);
  return <p>Nothing here</p>;
}

createRoot(document.getElementById("root") as HTMLElement).render(
  <StrictMode>
    <EmptyPage />
  </StrictMode>,
);
