// Work done side by side whose results are used in order.
#pragma once

#include <condition_variable>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

// Calls make(0) ... make(count - 1) on up to `threads` threads, and take(i, result) for each on the caller's
// thread in order. Only a few results wait at any time.
template <typename Make, typename Take> void makeInOrder(int count, int threads, Make make, Take take)
{
    threads = std::min(threads, count);
    if (threads < 2) {
        for (int i = 0; i < count; ++i)
            take(i, make(i));
        return;
    }

    using Result = decltype(make(0));
    std::vector<std::optional<Result>> waiting(size_t(2 * threads));
    const auto place = [&](int i) -> std::optional<Result> & { return waiting[size_t(i) % waiting.size()]; };
    std::mutex mutex;
    std::condition_variable roomIsFree, nextIsMade; // small results come too often to wake all for each
    int next = 0, taken = 0;

    const auto work = [&] {
        std::unique_lock lock(mutex);
        while (next < count) {
            if (next - taken == int(waiting.size())) {
                roomIsFree.wait(lock);
                continue;
            }
            const int i = next++;
            lock.unlock();
            Result result = make(i);
            lock.lock();
            place(i) = std::move(result);
            if (i == taken)
                nextIsMade.notify_one();
        }
        roomIsFree.notify_one(); // so that one who still waits ends too
    };
    std::vector<std::jthread> workers;
    for (int i = 0; i < threads; ++i)
        workers.emplace_back(work);

    for (int i = 0; i < count; ++i) {
        std::unique_lock lock(mutex);
        nextIsMade.wait(lock, [&] { return place(i).has_value(); });
        Result result = std::move(*place(i));
        place(i).reset();
        ++taken;
        lock.unlock();
        roomIsFree.notify_one();
        take(i, std::move(result));
    }
}
